/*
 * Lays out the languages as flags, three to a line in a scrolling list, and changes the language
 * on accept. addFlags() builds the lines and preselects the current language, a tap on a flag runs
 * select(), and accept() reads selected_. Flag ids are upper-cased before they are compared with
 * the current language, but stored and passed on as they are.
 */
#include "progress/identity/MobileLanguageChoosePopup.h"

#include "core/content/Content.h"
#include "core/content/LanguageManager.h"
#include "core/G.h"
#include "gui/lists/GUIScrollView.h"
#include "gui/lists/ListDrag.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "gui/windows/MobilePopupManager.h"
#include "platform/base/Utf.h"
#include "progress/identity/FlagLineSlot.h"
#include "progress/identity/FlagSlot.h"

namespace fern {

namespace {
using Self = MobileLanguageChoosePopup;
constexpr int titleText = 4426;
constexpr int cancelText = 3903;
constexpr int acceptText = 4292;
constexpr std::size_t flagsInLine = 3;
constexpr double gap = 14;
constexpr double wideScreen = 1200;  // with room for a grove beside the flags
}  // namespace

Ref<MobilePopupWindow> MobileLanguageChoosePopup::create(const Value&) { return make<Self>(); }

MobileLanguageChoosePopup::MobileLanguageChoosePopup() {
    const Rectangle valley = getValley(*this);
    addLandscape(*this, valley, {.picture = "page_day", .treesAside = valley.width > wideScreen ? 3 : 1});
    addFlags();
    addTitleBar(*this, {.title = titleText, .closeButton = false});
    // Has to use the same limit as firstLine in addFlags(), so that the buttons move down together
    // with the longer list.
    const double buttons = G::languageMgr->languageData.size() > flagsInLine ? 264 : 188;  // few stand in the middle
    addButton("cancel", "button_mobile_red_ipad", buttonPlace({-gap / 2 - 300, buttons, 300, 84}),
              G::cnt->getLockit(cancelText), bind(this, &Self::backToOptions), {.closesCurrentPopup = true});
    addButton("ok", "button_mobile_green_ipad", buttonPlace({gap / 2, buttons, 300, 84}), G::cnt->getLockit(acceptText),
              bind(this, &Self::accept));
    center();
}

MobileLanguageChoosePopup::~MobileLanguageChoosePopup() = default;

void MobileLanguageChoosePopup::addFlags() {
    const std::span<const Value> languages = G::languageMgr->languageData.items();
    const double firstLine = languages.size() > flagsInLine ? contentTop + 12 + FlagSlot::height / 2 : 62;
    const Ref<GUIScrollView> list = add(make<GUIScrollView>(), {0, firstLine});
    list->initialize({0, FlagSlot::height + gap}, 2);
    list->fadeOutsideView();
    drag_ = make<ListDrag>(list);

    // The column that sits at x = 0. Three or more languages give 1, so columns stand at -1, 0 and
    // 1 steps; two give 0.5 and stand at -0.5 and 0.5. A last line that is not full keeps these
    // columns and starts at the left: a fourth language stands below the first. The size becomes a
    // double before 1 is taken off, so an empty list cannot wrap around.
    const double middle = (double(std::min(languages.size(), flagsInLine)) - 1) / 2;
    for (std::size_t first = 0; first < languages.size(); first += flagsInLine) {
        const auto line = make<FlagLineSlot>();
        for (std::size_t i = 0; i < flagsInLine && first + i < languages.size(); ++i)
            flags_.push_back(
                line->add(make<FlagSlot>(languages[first + i]), {(FlagSlot::width + gap) * (double(i) - middle), 0}));
        list->addScrollableItem(line);
    }
    // Runs once all flags exist, because select() goes through the whole of flags_ to mark one and
    // unmark the rest.
    for (const Ref<FlagSlot>& flag : flags_) {
        flag->tapped.add(bind(this, &Self::select, flag->containerId));
        if (toUpper(flag->containerId) == G::languageMgr->currentLanguage) select(flag->containerId);
    }
}

void MobileLanguageChoosePopup::select(const std::string& id) {
    selected_ = id;
    for (const Ref<FlagSlot>& flag : flags_) flag->setSelected(flag->containerId == id);
}

void MobileLanguageChoosePopup::accept() {
    // No choice, or the language already in use, changes nothing and goes back to the options.
    if (selected_.empty() || toUpper(selected_) == G::languageMgr->currentLanguage) return backToOptions();
    answer(bind(this, [this] {
        // Raised before the attempt, so that code run by the attempt already finds it set.
        G::languageMgr->languageChanged = true;
        G::languageMgr->attemptLanguageChange(selected_);
    }));
}

void MobileLanguageChoosePopup::backToOptions() {
    if (hasAttention()) G::popwMgr->removeCurrentPopupAndShowNew(PopupEnum::OPTIONS_POPUP);
}

}  // namespace fern
