/*
 * Lays out the support window and wires its two ways out: a letter, which send() hands to the mail
 * code, and a button that opens the FAQ address. The constructor derives every place from the
 * page, with scenery on the left and two cards stacked on the right. The text field is kept in
 * message_, because send() reads the words from it only when the button is pressed.
 */
#include "progress/settings/MobileSupportPopup.h"

#include "core/BuildConfig.h"
#include "core/Common.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "gui/controls/EditableTextField.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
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
    addBoardFrame(*this, {.title = titleText});
    const Rectangle page = getPage(*this);
    const Rectangle letter{page.right() - 504, page.y + 24, 480, 350};
    // 14 parts the two cards and 24 stays free below the lower one, hence the 38.
    const Rectangle answers{letter.x, letter.bottom() + 14, letter.width, page.bottom() - letter.bottom() - 38};
    // The centre of the strip left of the cards. The mailbox and the squirrel stand to either side
    // of it.
    const double middle = (page.x + letter.x) / 2;
    addLandscape(*this, page, {.picture = "view_sky", .variety = 2, .trees = Trees::left});
    for (const double side : {-1.0, 1.0}) addImage("grass_shadow_ipad", {middle + 84 * side, 282, 0.8});
    addImage("support_mailbox", {middle - 84, 180, 1.2});
    addImage("squirrel_portrait_connection", {middle + 90, 206, 0.86});

    addStretched(*this, "card", letter);
    addText("heading", {letter.x + 16, letter.y + 14, letter.width - 32, 52}, G::cnt->getLockit(messageHintText),
            {.vAlign = IText::MIDDLE});
    // Ends at 76 + 162 = 238 within the card, so the button below it takes 254 to 334 of the
    // card's 350.
    const Rectangle words{letter.x + 20, letter.y + 76, letter.width - 40, 162};
    addStretched(*this, "inset", words);
    message_ = listeners.own(
        EditableTextField::over(*this, "ink_small", {words.x + 14, words.y + 10, words.width - 28, words.height - 20}));
    message_->allowSeveralLines();
    addButton("send", "button_mobile_green_ipad", buttonPlace({letter.center().x - 150, words.bottom() + 16, 300, 80}),
              G::cnt->getLockit(sendText), bind(this, [this] { answer(bind(this, &MobileSupportPopup::send)); }));

    addStretched(*this, "card", answers);
    addText("ink", {answers.x + 16, answers.y + 12, answers.width - 32, 40}, G::cnt->getLockit(faqHintText),
            {.vAlign = IText::MIDDLE});
    // The callback uses nothing of the window, so it is not bound to it as the send button's is.
    addButton("check_faq", "button_mobile_blue_ipad",
              buttonPlace({answers.center().x - 170, answers.bottom() - 94, 340, 76}), G::cnt->getLockit(faqText),
              unowned([] { platform::openAddress(BuildConfig::supportFAQAddress); }));
    center();
}

// Defined here, where EditableTextField is a complete type; the header only declares it.
MobileSupportPopup::~MobileSupportPopup() = default;

void MobileSupportPopup::send() { Common::displaySupportMail(message_->getText()); }

}  // namespace fern
