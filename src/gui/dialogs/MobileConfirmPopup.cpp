/*
 * Asks a question with two buttons, each of which hands its stored callback to `answer`. The
 * constructor just keeps the texts and callbacks, because the base calls `setup` later, from
 * `created`, and the buttons are made there.
 */
#include "gui/dialogs/MobileConfirmPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/CallbackValue.h"

namespace fern {

namespace {
constexpr int yesText = 3906;
constexpr int noText = 3907;
}  // namespace

// The arguments come in a fixed order: header, text, the callback for yes, the callback for no.
Ref<MobilePopupWindow> MobileConfirmPopup::create(const Value& arguments) {
    return make<MobileConfirmPopup>(arguments[0].toText(), arguments[1].toText(), callbackOf<>(arguments[2]),
                                    callbackOf<>(arguments[3]));
}

MobileConfirmPopup::MobileConfirmPopup(std::string header, std::string text, Callback<> applyCallback,
                                       Callback<> denyCallback)
    : header_(std::move(header)), text_(std::move(text)), applyCallback_(std::move(applyCallback)),
      denyCallback_(std::move(denyCallback)) {}

void MobileConfirmPopup::setup() {
    const auto ok = make<GUIButton>("ok", "button_mobile_green_ipad", G::cnt->getLockit(yesText),
                                    bind(this, &MobileConfirmPopup::apply));
    const auto cancel =
        make<GUIButton>("cancel", "button_mobile_red_ipad", G::cnt->getLockit(noText),
                        bind(this, &MobileConfirmPopup::deny), ButtonOptions{.closesCurrentPopup = true});
    // The row is filled from the left in this order, so no stands left of yes.
    setupGraphics(header_, text_, {cancel, ok});
}

}  // namespace fern
