/*
 * Shows a tired hero beside a countdown, above a row of up to three cards. The constructor builds
 * the hero part first, since showTime writes to the text fields made there, and then subscribes to
 * the clock and to the player's status. From then on both signals lead to showTime, which reads
 * everything afresh.
 */
#include "shop/shortages/MobileOutOfEnergyPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "core/time/TimeManager.h"
#include "economy/EnergyUtil.h"
#include "economy/Player.h"
#include "economy/Stash.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "link/ClientToServer.h"
#include "platform/base/Numbers.h"
#include "shop/shortages/AskEnergySlot.h"
#include "shop/shortages/EnergySpecialSlot.h"

namespace fern {

namespace {

constexpr int titleText = 169;
constexpr int explanationText = 170;
constexpr int timerText = 6043;

constexpr double viewHeight = 262;
constexpr double gap = 15;

// The stored value serves as a flag: while it reads 0 the opening is reported and 1 is written, so
// later popups that read the 1 send nothing. It holds no time, whatever its key says.
void reportFirstView() {
    constexpr std::string_view firstView = "energy_popup_first_view_timestamp";
    if (G::playerState[firstView].toInt64() != 0) return;
    G::c2s->energyPopupOpened();
    G::playerState.set(firstView, 1);
}

}  // namespace

Ref<MobilePopupWindow> MobileOutOfEnergyPopup::create(const Value&) { return make<MobileOutOfEnergyPopup>(); }

MobileOutOfEnergyPopup::MobileOutOfEnergyPopup() {
    reportFirstView();

    addBoardFrame(*this, {.title = titleText});
    addHero();
    addCards();
    center();

    // Called once by hand, because the texts would otherwise stay empty until the next signal.
    showTime();
    listeners.on(G::timeMgr->timer, bind(this, &MobileOutOfEnergyPopup::showTime));
    listeners.on(G::player->statusChanged, bind(this, &MobileOutOfEnergyPopup::onStatusChanged));
}

MobileOutOfEnergyPopup::~MobileOutOfEnergyPopup() = default;

void MobileOutOfEnergyPopup::addHero() {
    const Rectangle page = getPage(*this), view{page.x, page.y, page.width, viewHeight};
    addLandscape(*this, view, {.picture = "view_sky", .trees = Trees::left});
    addImage(G::playerState["avatar"] == "she" ? "heroine_tired" : "hero_tired",
             {view.x + 280, view.bottom() - 118, 0.84});

    const Rectangle words{view.right() - 434, view.y + 22, 410, viewHeight - 44};
    addStretched(*this, "card", words);
    // The height starts at 0 because showTime sets the real size. Its width of 374 is the one used
    // here, 410 - 36, so the two must change together.
    explanation_ = addText("ink", {words.x + 18, words.y + 8, words.width - 36, 0}, {}, {.vAlign = IText::MIDDLE});
    timerHeaderTextField_ = addText("ink_small", {words.x + 18, words.bottom() - 86, words.width - 36, 34});
    timerTextField_ = addText("ink", {words.x + 18, words.bottom() - 50, words.width - 36, 36});
}

void MobileOutOfEnergyPopup::addCards() {
    const Rectangle page = getPage(*this);
    const double top = page.y + viewHeight + gap;
    // Three cards and two gaps fill the width: on a page 930 wide, each card gets (930 - 30) / 3 =
    // 300. x and y are the middle of a card, hence the halves.
    const Point size{(page.width - 2 * gap) / 3, page.bottom() - top};
    double x = page.x + size.x / 2;
    const double y = top + size.y / 2;
    listeners.on(G::stash->changed, bind(add(make<AskEnergySlot>(size), {x, y}), &AskEnergySlot::refresh));
    for (const std::string& slotId : {EnergyUtil::secondSlotId, EnergyUtil::thirdSlotId}) {
        // x moves on before the test, so an empty second slot leaves its column free and the third
        // card keeps its place.
        x += size.x + gap;
        if (!slotId.empty()) add(make<EnergySpecialSlot>(slotId, size), {x, y});
    }
}

void MobileOutOfEnergyPopup::onStatusChanged(const std::string& what) {
    if (what == GameEnum::ENERGY || what == GameEnum::MAX_ENERGY) showTime();
}

void MobileOutOfEnergyPopup::showTime() {
    const bool isWaiting = !G::player->hasAny(GameEnum::ENERGY);
    const std::int64_t left = G::energyUtil->nextEnergyReplenish - G::timeMgr->getCurrentTime();
    // While waiting, the text must end above the timer header. The card is 262 - 44 = 218 high and
    // the header starts at 218 - 86 = 132; the text starts at 8 and ends at 130.
    explanation_->updateDimensions(374, isWaiting ? 122 : 200);
    explanation_->setText(G::cnt->getLockit(explanationText));
    timerHeaderTextField_->setText(isWaiting ? G::cnt->getLockit(timerText) : "");
    // The moment of the refill may have passed while the player still has no energy. The
    // difference is then negative, and is shown as zero.
    timerTextField_->setText(isWaiting ? LockitUtil::getFormattedTimeText(std::max(0, cutToInt(left))) : "");
}

}  // namespace fern
