/*
 * Builds a demonstration window with three tabs and opens it for the script line "showcase". Each
 * tab keeps a pointer to the Showcase method that fills its page, and runs it whenever the tab is
 * shown. The callbacks of the lists and controls all end in news_, the one line of text that the
 * tabs share. What a page needs beyond its own children is held in drag_ and name_, and is let go
 * when the tab is hidden.
 */
#include <cmath>

#include "core/G.h"
#include "gui/controls/EditableTextField.h"
#include "gui/controls/MobileOptionsComboBox.h"
#include "gui/controls/MobileOptionsSlider.h"
#include "gui/controls/MobileOptionsSwitch.h"
#include "gui/controls/MobileRadioButtonGroup.h"
#include "gui/controls/MobileTab.h"
#include "gui/lists/GUIScrollView.h"
#include "gui/lists/GUISwipedGridContainer.h"
#include "gui/lists/ListDrag.h"
#include "gui/lists/PaginationDots.h"
#include "gui/lists/ScrollBar.h"
#include "gui/widgets/GUICircleProgressBar.h"
#include "gui/widgets/GUIProgressBar.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "sandbox/driver/Words.h"

// A window with every list and control, each of which says in a line of text what was done to it.
namespace fern::sandbox {

namespace {

constexpr const char* goods[] = {"wheat", "corn",  "carrot", "apple", "cheese",
                                 "bread", "honey", "jam",    "plank", "fish"};
constexpr int cardCount = 20;

// The children are the only record of whether a card is built. Emptying it therefore makes
// isInitied false, and the next init builds it anew, while a second init on a full card does
// nothing.
class Card : public GUIContainer, public IScrollableItem, public IGridSlot {
public:
    explicit Card(int number) : number_(number) {}

    void show() override { init(); }
    void hide() override { destroySlot(); }
    bool isInitied() const override { return numChildren() > 0; }
    void destroySlot() override { removeAllChildren(true); }
    void init() override {
        if (isInitied()) return;
        addImage("paper_vertical_ipad", {0, 0, 1.4, 1});
        addText("hint_2", {-100, -100, 200, 34}, "Card " + std::to_string(number_));
        // There are fewer goods than cards, so the pictures repeat: card 13 of 20 takes 13 % 10 =
        // 3, the apple.
        add(GUIAssets::getImage(goods[std::size_t(number_) % std::size(goods)]), {0, -4});
        addText("hint_2", {-100, 62, 200, 34}, "%i{currency_gold} 12  %i{premium} 3");
    }

private:
    const int number_;
};

class Showcase : public MobilePopupWindow {
public:
    Showcase() {
        addBoardFrame(*this, {.title = "Showcase"});
        // The news line has to exist before a tab is pressed, because the fill methods connect
        // callbacks that write to it.
        news_ = addText("information", {120, -190, 370, 40});
        addTab("List", &Showcase::addList);
        addTab("Grid", &Showcase::addGrid);
        addTab("Controls", &Showcase::addControls);
        tabs_->getRadioButton(0)->setPressed(true);
        center();
    }

private:
    using Fill = void (Showcase::*)(GUIContainer& page);

    // Ties a tab of the window to one fill method. The window outlives its tabs' use of it, so a
    // plain reference is enough.
    class Tab : public MobileTab {
    public:
        Tab(Showcase& window, Fill fill) : window_(window), fill_(fill) {}
        void show() override {
            // The base class goes first, as the fill method is then handed the container that
            // belongs to the shown tab.
            MobileTab::show();
            (window_.*fill_)(*container_);
        }
        void hide() override {
            // These are members of the window and not of the page, so they would otherwise stay
            // behind when the page goes.
            window_.drag_ = nullptr;
            window_.name_ = nullptr;
            MobileTab::hide();
        }

    private:
        Showcase& window_;
        const Fill fill_;
    };

    // Rounds to the nearest whole number, so 2.6 is told as 3.
    void tell(const std::string& what, double number) {
        news_->setText(what + " " + std::to_string(std::lround(number)));
    }

    void addTab(std::string_view label, Fill fill) {
        // The number of buttons so far serves as both id and column, which puts the three tabs at
        // -400, -220 and -40.
        const int id = int(tabs_->buttons().size()), x = -400 + 180 * id;
        const auto button =
            make<MobileRadioButton>(id, add(make<Tab>(*this, fill)), "bookmark_active_ipad", "bookmark_ipad");
        tabs_->addToGroup(button);
        button->addTo(*this, x, -170);
        button->setPressed(false);
        addText("shop_bookmark", {x - 80, -190, 160, 40}, label, {.vAlign = IText::MIDDLE});
    }

    void addList(GUIContainer& page) {
        const double width = getEffectivePopupWidth();
        const int inView = int(width / 250);
        const auto list = page.add(make<GUIScrollView>(), {-width / 2 + 135, 70});
        list->initialize({250, 0}, inView);
        list->fadeOutsideView();
        for (int i = 0; i < cardCount; ++i) list->addScrollableItem(make<Card>(i));
        // The list is captured as a plain pointer: its own signal holds the callback, and a Ref in
        // there would keep the list alive through itself.
        list->completeSignal.add(
            bind(this, [this, view = list.get()] { tell("Rests on", view->getSelectedChildIndex()); }));

        const auto bar = page.add(make<ScrollBar>("scroll_back", "scroll_center", "scroll_side", width - 40),
                                  {0, getScreenArea().bottom() - 20});
        // With a width of 1100, int(1100 / 250) gives 4 cards in view, and the bar is scaled with
        // 4 and the 16 that remain.
        bar->setScale(inView, cardCount - inView);
        drag_ = make<ListDrag>(list);
        drag_->setScrollBar(bar);
    }

    void addGrid(GUIContainer& page) {
        const auto grid = page.add(make<GUISwipedGridContainer>(2, 3, 250, 230), {-250, -10});
        for (int i = 0; i < cardCount; ++i) grid->addSlot(make<Card>(i));
        grid->layoutUpdated.add(bind(this, [this, pages = grid.get()] { tell("Page", pages->currentPage()); }));

        const auto previous = page.addImage("swipe_arrow_left_ipad", {-440, 105});
        grid->setSideButtons(previous, page.addImage("swipe_arrow_right_ipad", {440, 105}));
        const auto dots = make<PaginationDots>(*grid);
        // Half the span to the left puts the row of dots around the middle: a span of 60 starts at
        // -30.
        page.add(dots, {-dots->span() / 2, 352});
    }

    void addControls(GUIContainer& page) {
        const auto ring =
            page.addGroup({330, 180})->add(make<GUICircleProgressBar>(ProgressbarStyle::CIRCLE_FIGHT, 50, 40));
        const auto bar = page.add(make<GUIProgressBar>(ProgressbarStyle::ORANGE, 365, 28), {-231, 290});
        // The callback holds ring and bar by Ref, so one slider can drive both for as long as it
        // keeps the callback.
        page.add(make<MobileOptionsSlider>(bind(this,
                                                [this, ring, bar](double percent) {
                                                    ring->setValue(percent, std::to_string(int(percent)));
                                                    bar->setValue(percent, std::to_string(int(percent)) + " of 100");
                                                    tell("Volume", percent);
                                                }),
                                           true, 50),
                 {-420, -60});
        page.add(make<MobileOptionsSlider>(bind(this, [this](double percent) { tell("Step", percent / 10); }), false,
                                           20, 10),
                 {-420, 20});
        page.add(make<MobileOptionsSwitch>(), {-420, 180});

        page.addImage("paper_mobile_horizontal_ipad", {-20, 180, 0.8, 1.6});
        // The field is laid over the window, while its paper belongs to the page; that is why
        // hiding the tab has to drop it separately.
        name_ =
            EditableTextField::over(*this, "dog_name", {-160, 158, 280, 46},
                                    bind(this, [this](const std::string& name) { news_->setText("Hello, " + name); }));
        name_->setMaxChars(7);
        name_->setText("Rex");

        page.add(make<MobileOptionsComboBox>(std::vector<std::string>{"Spring", "Summer", "Autumn", "Winter"}, 2,
                                             bind(this, [this](int choice) { tell("Season", choice); })),
                 {300, -60});
    }

    const Ref<MobileRadioButtonGroup> tabs_ = make<MobileRadioButtonGroup>();
    Ref<GUITextField> news_;
    Ref<ListDrag> drag_;
    Ref<EditableTextField> name_;
};

void openShowcase(Playground& playground, Line&) {
    const auto window = make<Showcase>();
    window->setScale(window->getPopupScale());
    G::popwMgr->showPopup(window);
    playground.playFrame();
}

}  // namespace

extern const Words showcaseWords = {.lines = {{"showcase", openShowcase}}};

}  // namespace fern::sandbox
