#include "workshop/critters/MobileUseKeyPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/CallbackValue.h"
#include "gui/windows/Frames.h"

namespace fern {

namespace {

constexpr int useText = 1972;
constexpr int showMeText = 4057;

constexpr double buttonsApart = 175, buttonsY = 270;

}  // namespace

Ref<MobilePopupWindow> MobileUseKeyPopup::create(const Value& arguments) {
    return make<MobileUseKeyPopup>(callbackOf<>(arguments[0]), callbackOf<>(arguments[1]), arguments[2].toInt(),
                                   arguments[3].toInt(), arguments[4].toInt(), arguments[5].toText());
}

MobileUseKeyPopup::MobileUseKeyPopup(const Callback<>& usedClicked, const Callback<>& showMeClicked, int titleLockit,
                                     int descriptionLockit, int releaseRsrcAmount, std::string releaseRsrcName)
    : releaseRsrcAmount_(releaseRsrcAmount), releaseRsrcName_(std::move(releaseRsrcName)) {
    const Value key = G::cnt->getData(Tables::RESOURCES, releaseRsrcName_);
    addBoardFrame(*this, {.title = titleLockit});
    addStretched(*this, "paper_mobile_horizontal_ipad", {-400, -180, 800, 370});
    addImage("lock_dog_ipad", {-215, 5});
    addText("information", {-50, -140, 400, 130}, G::cnt->getLockit(descriptionLockit), {.vAlign = IText::MIDDLE});
    GUIAssets::drawImage(*add(make<GUIImage>(), {150, 75, 1.2}), "quests/" + key["img"].toText(), true);
    useKey_ = addButton("ok", "button_mobile_green_ipad", {0, buttonsY}, G::cnt->getLockit(useText),
                        bind(this, &MobileUseKeyPopup::answer, usedClicked));
    showMe_ = addButton("show", "button_violet_ipad", {buttonsApart, buttonsY}, G::cnt->getLockit(showMeText),
                        bind(this, &MobileUseKeyPopup::answer, showMeClicked));
    center();

    updateButtons();
    listeners.on(G::player->statusChanged, bind(this, &MobileUseKeyPopup::updateButtons));
}

MobileUseKeyPopup::~MobileUseKeyPopup() = default;

void MobileUseKeyPopup::updateButtons() {
    const bool hasKeys = G::player->hasEnough(releaseRsrcName_, releaseRsrcAmount_);
    useKey_->setEnabled(hasKeys);
    useKey_->setX(hasKeys ? 0 : -buttonsApart);
    showMe_->setVisible(!hasKeys);
}

}  // namespace fern
