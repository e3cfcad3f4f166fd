#include "gui/dialogs/PriceQuestion.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "gui/PriceLabel.h"
#include "gui/widgets/TextMarkup.h"
#include "gui/windows/CallbackValue.h"
#include "gui/windows/MobilePopupManager.h"
#include "platform/base/Utf.h"

namespace fern {

void askWithPrice(const Value& cost, const Callback<>& pay, PriceQuestion question) {
    const std::string price = replaceAll(priceLabel(cost), "} ", "}\u00a0");  // no line begins with the bare amount
    const std::string text = TextMarkup::fillParameters(G::cnt->getLockit(question.text), {price});
    G::popwMgr->addPopupOnTop(PopupEnum::CONFIRM_POPUP,
                              {G::cnt->getLockit(question.titleText), text, callbackValue<>(pay)});
}

void askBeforePaying(const Value& cost, const Callback<>& pay, PriceQuestion question) {
    G::player->hasEnoughResources(cost) ? askWithPrice(cost, pay, question) : pay();
}

void askBeforePaying(std::string_view resourceId, int amount, const Callback<>& pay) {
    askBeforePaying(Value::list({Value::list({resourceId, amount})}), pay);
}

}  // namespace fern
