/*
 * Shows a price in a confirm popup and calls `pay` once the player agrees. A price is kept as a
 * callback and not as a number, so it can be read again at the moment of the answer and compared
 * with the one shown.
 */
#include "gui/dialogs/PriceQuestion.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/CostUtil.h"
#include "economy/packets/Packet.h"
#include "economy/Player.h"
#include "gui/PriceLabel.h"
#include "gui/widgets/TextMarkup.h"
#include "gui/windows/AskingWindow.h"
#include "gui/windows/CallbackValue.h"
#include "gui/windows/MobilePopupManager.h"
#include "platform/base/Utf.h"

namespace fern {

namespace {

Value present(const PriceTag& price) {
    Value cost;
    price(cost);
    return cost;
}

void ask(const PriceTag& price, const Callback<>& pay, PriceQuestion question, const AskingWindow& asking) {
    const Value shown = present(price);
    // Captures by value, since the answer comes after `ask` has returned.
    const auto onYes = [=] {
        const Value cost = present(price);
        // If 10 was shown and 12 is now due, the question comes again with 12. A player who cannot
        // afford the new cost is not asked again but goes on to `pay`.
        const bool isAgreed = CostUtil::isWithin(cost, shown) || !G::player->hasEnoughResources(cost);
        isAgreed ? pay() : ask(price, pay, question, asking);
    };
    const std::string amount = replaceAll(priceLabel(shown), "} ", "}\u00a0");  // no line begins with the bare amount
    const std::string text = TextMarkup::fillParameters(G::cnt->getLockit(question.text), {amount});
    // The same `asking` is handed on to each repeated question, so all of them are tied to the
    // window that was there at the first.
    asking.takesAlong(G::popwMgr->addPopupOnTop(
        PopupEnum::CONFIRM_POPUP, {G::cnt->getLockit(question.titleText), text, callbackValue<>(unowned(onYes))}));
}

}  // namespace

PriceTag priceTag(const Ref<Packet>& packet, bool usePrimaryCost) {
    return unowned([packet, usePrimaryCost](Value& cost) { cost = packet->getCost(usePrimaryCost); });
}

void askWithPrice(const PriceTag& price, const Callback<>& pay, PriceQuestion question) {
    ask(price, pay, question, AskingWindow::present());
}

void askBeforePaying(const PriceTag& price, const Callback<>& pay, PriceQuestion question) {
    G::player->hasEnoughResources(present(price)) ? askWithPrice(price, pay, question) : pay();
}

}  // namespace fern
