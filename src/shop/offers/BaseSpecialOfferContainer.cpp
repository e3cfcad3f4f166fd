/*
 * Builds the page of one special offer from its data row and keeps the countdown on it running.
 * The factory picks a subclass by the offer's type, and created() then lays out picture, star,
 * texts, button and countdown through virtual hooks; the constructor could not do that, since
 * calls made there do not reach a subclass's overrides. An extended offer first holds its
 * countdown still at the time before the extension, until animateAddingTime() counts it up and
 * hands over to the timer.
 */
#include "shop/offers/BaseSpecialOfferContainer.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/GameTextUtil.h"
#include "core/text/LockitUtil.h"
#include "core/time/TimeManager.h"
#include "gui/widgets/Badges.h"
#include "gui/widgets/GUIUnicodeButton.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "media/FontAtlasManager.h"
#include "publisher/offers/PromotionText.h"
#include "publisher/offers/SpecialOffer.h"
#include "shop/offers/ChestDealOfferContainer.h"
#include "shop/offers/DiscountOfferContainer.h"
#include "shop/offers/DropOfferContainer.h"
#include "shop/offers/PurchaseOfferContainer.h"

namespace fern {

namespace {
constexpr int buttonText = 96;
constexpr int endsInText = 6061;
}  // namespace

Ref<BaseSpecialOfferContainer> BaseSpecialOfferContainer::createOfferContainer(const Ref<SpecialOffer>& offer,
                                                                               int addedTime) {
    const std::string_view type = offer->getData()["type"].text();
    if (type == SpecialOffer::CHEST_DEAL) return make<ChestDealOfferContainer>(offer, addedTime);
    if (type == SpecialOffer::DROP_MULTIPLICATION) return make<DropOfferContainer>(offer, addedTime);
    if (type == SpecialOffer::PURCHASE) return make<PurchaseOfferContainer>(offer, addedTime);
    // Both types share a page; its buttonPressed() tells them apart again by the row's type.
    if (type == SpecialOffer::DISCOUNT || type == SpecialOffer::PACKET_MULTIPLICATION)
        return make<DiscountOfferContainer>(offer, addedTime);
    // A type without a page of its own is shown by this class, whose button just closes the
    // window.
    return make<BaseSpecialOfferContainer>(offer, addedTime);
}

BaseSpecialOfferContainer::BaseSpecialOfferContainer(const Ref<SpecialOffer>& offer, int addedTime)
    : specialOffer_(offer), row_(offer->getData()), addedTime_(addedTime) {}

BaseSpecialOfferContainer::~BaseSpecialOfferContainer() = default;

void BaseSpecialOfferContainer::created() {
    GUIContainer::created();
    setupOfferImg();
    // By default the star is shown only where the row has no `img_text_params`; those go to
    // addPromotionText() below.
    if (showPromotionStar()) addPromotionStar(*this, getPromotionStarPlace(), specialOffer_->getPromotionText());
    addText("heading", {-400, -284, 800, 60}, G::cnt->getLockit(row_["name_text_id"]),
            {.vAlign = IText::MIDDLE, .multiline = false});
    addText("ink_small", {-400, -224, 800, 46}, G::cnt->getLockit(row_["description_text_id"]),
            {.vAlign = IText::MIDDLE});
    if (showBtn()) addOkButton();
    addCountdown();
    addPromotionText(*this, *specialOffer_, row_["img_text_params"]);
    if (G::cnt->getData(Tables::SPECIAL_OFFERS_CATEGORIES, row_["category"])["cancelable"].isSet()) addCancelButton();
}

void BaseSpecialOfferContainer::dispose() {
    // This has to name the same method that startTextUpdate() added, so that no tick reaches a
    // page whose text field is gone.
    G::timeMgr->timer.remove(bind(this, &BaseSpecialOfferContainer::updateTimer));
    GUIContainer::dispose();
}

// --- The page

void BaseSpecialOfferContainer::setupOfferImg() { addImage(row_["img"].text(), {0, -6}); }

std::string BaseSpecialOfferContainer::getBtnText() const { return G::cnt->getLockit(buttonText); }

void BaseSpecialOfferContainer::buttonPressed() { G::popwMgr->removeCurrentPopup(); }

void BaseSpecialOfferContainer::addOkButton() {
    constexpr char style[] = "button_mobile_green_ipad";
    const std::string caption = getBtnText();
    const Callback<> pressed = bind(this, &BaseSpecialOfferContainer::buttonPressed);
    // The caption can be a price label, as in PurchaseOfferContainer, with a currency sign that
    // the font atlas lacks. Such a caption needs the Unicode button.
    const bool isForeign = G::fontAtlasMgr->containsUnsupportedCharacter(caption);
    okButton_ = add(isForeign ? Ref<GUIButton>(make<GUIUnicodeButton>("ok", style, caption, pressed))
                              : make<GUIButton>("ok", style, caption, pressed),
                    {219, 226, 1.4, 0.94});
}

void BaseSpecialOfferContainer::showBtnText() {
    // PurchaseOfferContainer hooks this to its packet in its constructor, before there is a
    // button, and a report may also come after the page is disposed. Pages without a button have
    // none to update either.
    if (okButton_ && !isDisposed()) okButton_->setText(getBtnText());
}

void BaseSpecialOfferContainer::addCancelButton() {
    const Ref<GUIImage> bin = addImage("icon_trash_yellow", {-388, -124});
    bin->containerId = "give_up";
    bin->addListener("touchTap",
                     bind(this, [this] { G::popwMgr->addPopupOnTop(PopupEnum::CANCEL_OFFER_POPUP, {row_["id"]}); }));
}

// --- The countdown. That of an extended offer first counts up from where it stood.

void BaseSpecialOfferContainer::addCountdown() {
    // With a button the plate runs from -436 to -12 and leaves the right half to it. Without one
    // it is centred, from -212 to 212.
    const double left = showBtn() ? -436 : -212;
    addStretched(*this, "inset", {left, 186, 424, 80});
    addImage("clock", {left + 116, 226, 1.2});
    addText("hint_1", {left + 92, 190, 300, 34}, G::cnt->getLockit(endsInText), {.vAlign = IText::MIDDLE});
    timerTextField_ = addText("ink", {left + 92, 220, 300, 42}, {}, {.vAlign = IText::MIDDLE, .multiline = false});

    // With 5000 seconds left after an extension by 3600, the page shows 1400 and waits. With 3000
    // left the difference is -600, so there is nothing to count up from and the timer starts at
    // once.
    awaitsCountUp_ = addedTime_ > 0 && secondsBeforeExtension() > 0;
    if (!awaitsCountUp_) return startTextUpdate();
    showTime(GameTextUtil::getFormatedTime(secondsBeforeExtension()));
}

void BaseSpecialOfferContainer::animateAddingTime() {
    // The flag is cleared as it is read, so the count-up runs once at most, and a page already on
    // the timer is left alone.
    if (!std::exchange(awaitsCountUp_, false)) return;
    // This also keeps a negative number out of the unsigned conversions below.
    if (secondsBeforeExtension() <= 0) return startTextUpdate();  // the window has waited that long
    GameTextUtil::animateAddingTime(unsigned(secondsBeforeExtension()), unsigned(specialOffer_->getSecondsLeft()),
                                    bind(this, &BaseSpecialOfferContainer::showTime),
                                    bind(this, &BaseSpecialOfferContainer::startTextUpdate));
}

int BaseSpecialOfferContainer::secondsBeforeExtension() const { return specialOffer_->getSecondsLeft() - addedTime_; }

void BaseSpecialOfferContainer::showTime(const std::string& text) {
    // The count-up calls this repeatedly and may still be running when the page is disposed.
    if (!isDisposed()) timerTextField_->setText(text);
}

void BaseSpecialOfferContainer::startTextUpdate() {
    // Without the check, a count-up that ends after dispose() would put the page back on the timer
    // from which it was just removed.
    if (!isDisposed()) G::timeMgr->callAndAddToTimer(bind(this, &BaseSpecialOfferContainer::updateTimer));
}

void BaseSpecialOfferContainer::updateTimer() {
    showTime(LockitUtil::getFormattedTimeText(specialOffer_->getSecondsLeft()));
}

}  // namespace fern
