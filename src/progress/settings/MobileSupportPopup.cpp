#include "progress/settings/MobileSupportPopup.h"

#include "core/BuildConfig.h"
#include "core/Common.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "gui/controls/EditableTextField.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "platform/device/Device.h"

namespace fern {

namespace {

constexpr int titleText = 4067;
constexpr int messageHintText = 4063;
constexpr int sendText = 4064;
constexpr int faqHintText = 4065;
constexpr int faqText = 4066;

}  // namespace

Ref<MobilePopupWindow> MobileSupportPopup::create(const Value&) { return make<MobileSupportPopup>(); }

MobileSupportPopup::MobileSupportPopup() {
    addBoardFrame(*this, {.title = titleText, .skyline = "village_brown"});
    addImage("grass_ground_ipad", {-370, 130, 0.85});
    addImage("squirrel_notification", {-370, 60});
    addImage("grass_ground_ipad", {380, 130, 0.85});
    addImage("support_mailbox", {380, 50});

    addText("hint_3", {-400, -232, 800, 40}, G::cnt->getLockit(messageHintText));
    addStretched(*this, "paper_mobile_horizontal_ipad", {-265, -187, 547, 200});
    message_ = listeners.own(EditableTextField::over(*this, "hint_1", {-249, -173, 515, 172}));
    message_->allowSeveralLines();
    addButton("send", "button_mobile_green_ipad", {8, 76}, G::cnt->getLockit(sendText),
              bind(this, [this] { answer(bind(this, &MobileSupportPopup::send)); }));

    addText("hint_3", {-400, 190, 800, 40}, G::cnt->getLockit(faqHintText));
    addButton("check_faq", "button_violet_ipad", {8, 286, 1.3, 1}, G::cnt->getLockit(faqText),
              unowned([] { platform::openAddress(BuildConfig::supportFAQAddress); }));
    center();
}

MobileSupportPopup::~MobileSupportPopup() = default;

void MobileSupportPopup::send() { Common::displaySupportMail(message_->getText()); }

}  // namespace fern
