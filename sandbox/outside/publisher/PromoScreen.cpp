/*
 * Draws a promotional board of one of three kinds and passes the presses of its buttons to a
 * handler. "moreGames" lives on the stage as a page that takes touches itself; the other two are
 * painted once into an image, which render then draws through the graphics device. The constructor
 * lays out the board and keeps its matrix, with which released pointers are later brought back to
 * board coordinates. Drawing and hit testing read the same button tables, so they cannot drift
 * apart.
 */
#include "sandbox/outside/publisher/PromoScreen.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/display/DisplayUtil.h"
#include "gui/display/Drawing.h"
#include "media/AssetManager.h"
#include "platform/base/Utf.h"
#include "platform/stage/KeepTouches.h"
#include "platform/stage/Stage.h"

namespace fern::sandbox {

using platform::Sprite;

namespace {

constexpr std::uint32_t outline = 0x4a3022, ink = 0x6b4226, violet = 0x6a44a8, paper = 0xfff3d6, white = 0xffffff;
// The top byte is the opacity: 0x99 is 153 of 255, or 0.6. The other colours here have no such
// byte.
constexpr std::uint32_t meadow = 0xff2f6148, curtain = 0x992c1c12;  // with their opacity
constexpr int framesAtRest = 5;                                     // nothing moves

constexpr int basketText = 7201;
constexpr int moreGamesText = 7221;
constexpr int newGameText = 7222;
constexpr int standInText = 7229;
constexpr int backText = 82;
constexpr int playText = 7231;
constexpr int laterText = 59;
constexpr int showText = 4057;

struct Game {
    int nameText;
    int lineText;
    const char* icon;
    std::uint32_t color;
};
constexpr Game games[] = {
    {7223, 7224, "currency_stone", 0x4f8fb3},
    {7225, 7226, "currency_magic_rune", 0x8f6bc4},
    {7227, 7228, "currency_food", 0xd4643b},
};

// x is the middle of the button in board coordinates, so the pair at -140 and 140 covers -260 to
// -20 and 20 to 260. The id is what the handler receives.
struct Button {
    const char* id;
    int text;
    double x;
    std::uint32_t color = 0x7fc03a, edge = 0x568a26;

    Rectangle area() const { return {x - 120, 206, 240, 64}; }
};
constexpr Button landingPageButtons[] = {{"play", playText, 0}};
constexpr Button moreGamesButtons[] = {{"back", backText, 0}};
// The first button of each table is also the one that the escape key presses.
constexpr Button upsellButtons[] = {{"later", laterText, -140, 0xe9962f, 0xb0661a}, {"show", showText, 140}};

std::span<const Button> buttonsOf(PromoScreen::Kind kind) {
    if (kind == PromoScreen::upsell) return upsellButtons;
    return kind == PromoScreen::moreGames ? std::span(moreGamesButtons) : std::span(landingPageButtons);
}

void addPlate(Sprite& board, const Rectangle& area, std::uint32_t color, double radius = 22) {
    board.graphics.lineStyle(2.5, outline);
    board.graphics.beginFill(color);
    // The corners are given as full widths and heights, hence twice the radius.
    board.graphics.drawRoundRect(area.x, area.y, area.width, area.height, 2 * radius, 2 * radius);
}

void addText(Sprite& board, const Rectangle& area, const std::string& text, const char* font, double size,
             std::uint32_t color) {
    const auto field = make<platform::TextField>();
    field->setFormat({.font = font, .size = size, .color = color, .bold = true, .align = platform::TextAlign::center});
    field->setWordWrap(true);
    field->setSize(area.width, area.height);
    field->setText(text);
    if (color == white) field->setFilters({{.color = outline, .blurX = 4, .blurY = 4, .strength = 10}});
    // The height is known only once width, wrapping and text are set. In an area of 44, a text of
    // 24 starts (44 - 24) / 2 - 2 = 8 below the top.
    DisplayUtil::addTo(board, field, area.x, area.y + (area.height - field->textHeight()) / 2 - 2);
}

void addCard(Sprite& board, const Game& game, double x, double width) {
    const double left = x - width / 2;
    addPlate(board, {left, -200, width, 330}, 0xf2dcae);
    addPlate(board, {left + 14, -186, width - 28, 160}, game.color, 14);
    DisplayUtil::addTo(board, G::assetMgr->getIcon(game.icon, 2.4), x, -106);
    addText(board, {left, -16, width, 48}, G::cnt->getLockit(game.nameText), "Lobster Two", 32, violet);
    addText(board, {left + 12, 36, width - 24, 80}, G::cnt->getLockit(game.lineText), "Comic Neue", 22, ink);
}

// Glossy, with a darker edge below.
void addButton(Sprite& board, const Button& button) {
    // The face is 6 shorter than the plate under it, and that strip stays visible as the edge.
    const Rectangle area = button.area(), face{area.x, area.y, area.width, area.height - 6};
    addPlate(board, area, button.edge);
    addPlate(board, face, button.color);
    // Without this the gloss would get the dark outline of the plates.
    board.graphics.noLine();
    board.graphics.beginFill(white, 0.25);
    board.graphics.drawRoundRect(face.x + 8, face.y + 5, face.width - 16, 20, 20, 20);
    addText(board, face, G::cnt->getLockit(button.text), "Comic Neue", 30, white);
}

void addRow(Sprite& board, const Game& game, double y) {
    addPlate(board, {-280, y, 560, 106}, 0xf2dcae);
    addPlate(board, {-270, y + 10, 110, 86}, game.color, 14);
    DisplayUtil::addTo(board, G::assetMgr->getIcon(game.icon, 1.6), -215, y + 53);
    addText(board, {-150, y + 6, 420, 44}, G::cnt->getLockit(game.nameText), "Lobster Two", 32, violet);
    addText(board, {-150, y + 52, 420, 40}, G::cnt->getLockit(game.lineText), "Comic Neue", 22, ink);
}

// Around its middle, for a screen of 1024 x 768.
Ref<Sprite> makeBoard(PromoScreen::Kind kind) {
    // Indexed by the kind, so the order has to follow the values of PromoScreen::Kind.
    constexpr int titles[] = {newGameText, moreGamesText, basketText};
    const double half = kind == PromoScreen::moreGames ? 430 : 300;
    const auto board = make<Sprite>();
    addPlate(*board, {-half - 10, -270, 2 * half + 20, 576}, 0x8b5a34, 32);
    addPlate(*board, {-half, -260, 2 * half, 556}, paper, 24);
    addPlate(*board, {-220, -300, 440, 70}, 0x8f6bc4);
    addText(*board, {-220, -300, 440, 70}, toUpper(G::cnt->getLockit(titles[kind])), "Comic Neue", 30, white);
    if (kind == PromoScreen::landingPage) addCard(*board, games[0], 0, 500);
    for (int i = 0; i < int(std::size(games)); ++i) {
        // The middles lie at -276, 0 and 276; with a width of 256 that leaves gaps of 20.
        if (kind == PromoScreen::moreGames) addCard(*board, games[i], (i - 1) * 276, 256);
        // Rows of 106 at steps of 118 leave gaps of 12, and the last ends at 126, above the line
        // of text at 144.
        if (kind == PromoScreen::upsell) addRow(*board, games[i], -216 + i * 118);
    }
    addText(*board, {-half, 144, 2 * half, 44}, G::cnt->getLockit(standInText), "Comic Neue", 20, ink);
    for (const Button& button : buttonsOf(kind)) addButton(*board, button);
    return board;
}

}  // namespace

PromoScreen::PromoScreen(Kind kind, IGraphicsDevice& device, IEventHandler* handler)
    : kind_(kind), device_(device), handler_(handler) {
    const int width = device.getViewportWidth(), height = device.getViewportHeight();
    // The smaller ratio wins, so the whole board fits: 2048 x 1536 gives 2, and 1334 x 750 gives
    // about 0.98.
    const double scale = std::min(width / 1024.0, height / 768.0);
    const Ref<Sprite> board = makeBoard(kind);
    DisplayUtil::addTo(*page_, board, width / 2.0, height / 2.0, scale, scale);
    boardPlace_ = board->matrix();

    if (kind == moreGames) {
        // A sprite's own graphics lie beneath its children, so the curtain is behind the board
        // although it is drawn later. This kind returns without an image, and render has nothing
        // to draw for it.
        Drawing::drawRectangle(page_->graphics, width, height, curtain & 0xffffff, 0, 0, 0.6);
        takeTouches();
        return;
    }
    // The image is made in the pixels of the full screen. With a viewport height of 768 and a
    // screen height of 1536 it is painted at double size, and render scales it back by a half.
    sharpness_ = double(G::stage->fullScreenHeight()) / height;
    const auto bitmap =
        make<platform::Bitmap>(int(std::lround(width * sharpness_)), int(std::lround(height * sharpness_)));
    bitmap->draw(*page_, {.a = sharpness_, .d = sharpness_});
    image_ = device.createImage(bitmap);
}

void PromoScreen::takeTouches() {
    platform::keepTouches(*page_);
    // Touches on the stage take the same way as pointers that the device reports.
    page_->addEventListener("touchTap", bind(this, [this](platform::TouchEvent& touch) {
                                onPointerReleased(int(touch.stageX), int(touch.stageY));
                            }));
}

int PromoScreen::render() {
    if (state_ == STATE_Minimized) return 0;
    if (image_) {
        const Rectangle screen{0, 0, double(device_.getViewportWidth()), double(device_.getViewportHeight())};
        // The background covers the whole viewport and has to come first, as the board is drawn
        // over it.
        device_.drawImage(nullptr, {}, screen, kind_ == upsell ? curtain : meadow);
        device_.drawImage(image_, {.a = 1 / sharpness_, .d = 1 / sharpness_},
                          {0, 0, double(image_->width()), double(image_->height())}, 0xffffffff);
    }
    return framesAtRest;
}

bool PromoScreen::setState(int state) {
    state_ = state;
    // Only this kind hangs on the stage; for the others the stored state is enough, since render
    // reads it.
    if (kind_ == moreGames) state == STATE_Minimized ? page_->removeFromParent() : G::stage->addChild(page_);
    return true;
}

void PromoScreen::destroy() {
    page_->removeFromParent();
    // The member is emptied as the image is handed back, so a second call does not destroy it
    // again and render no longer uses it.
    if (image_) device_.destroyImage(std::exchange(image_, nullptr));
}

bool PromoScreen::onPointerReleased(int x, int y) {
    // With a viewport of 2048 x 1536, a release at (1024, 1244) becomes (0, 238) on the board,
    // which lies within "play". A release beside the buttons also returns true.
    const Point place = boardPlace_.inverted().apply(Point{double(x), double(y)});
    for (const Button& button : buttonsOf(kind_))
        if (button.area().contains(place.x, place.y)) return press(button.id);
    return true;
}

bool PromoScreen::press(const char* buttonId) {
    // Without a handler the screen puts itself away; with one, what follows a press is left to the
    // handler.
    if (!handler_) return setState(STATE_Minimized);
    handler_->onButtonPressed(buttonId);
    return true;
}

bool PromoScreen::onKeyPressed(int code) {
    // Other keys give false and press nothing.
    return code == KEY_BASE + platform::KeyEvent::escape && press(buttonsOf(kind_).front().id);
}

}  // namespace fern::sandbox
