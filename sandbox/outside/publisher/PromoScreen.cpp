#include "sandbox/outside/publisher/PromoScreen.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/display/DisplayUtil.h"
#include "gui/display/Drawing.h"
#include "media/AssetManager.h"
#include "platform/stage/KeepTouches.h"
#include "platform/stage/Stage.h"

namespace fern::sandbox {

using platform::Sprite;

namespace {

constexpr std::uint32_t outline = 0x4a3022, ink = 0x6b4226, paper = 0xfff3d6, white = 0xffffff;
constexpr Rectangle buttonArea{-120, 206, 240, 64};
constexpr int framesAtRest = 5;  // nothing moves

constexpr int moreGamesText = 7221;
constexpr int newGameText = 7222;
constexpr int standInText = 7229;
constexpr int backText = 82;
constexpr int playText = 7231;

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

void addPlate(Sprite& board, const Rectangle& area, std::uint32_t color, double radius = 22) {
    board.graphics.lineStyle(2.5, outline);
    board.graphics.beginFill(color);
    board.graphics.drawRoundRect(area.x, area.y, area.width, area.height, 2 * radius, 2 * radius);
}

void addText(Sprite& board, const Rectangle& area, int text, const char* font, double size, std::uint32_t color) {
    const auto field = make<platform::TextField>();
    field->setFormat({.font = font, .size = size, .color = color, .bold = true, .align = platform::TextAlign::center});
    field->setWordWrap(true);
    field->setSize(area.width, area.height);
    field->setText(G::cnt->getLockit(text));
    if (color == white) field->setFilters({{.color = outline, .blurX = 4, .blurY = 4, .strength = 10}});
    DisplayUtil::addTo(board, field, area.x, area.y + (area.height - field->textHeight()) / 2 - 2);
}

void addCard(Sprite& board, const Game& game, double x, double width) {
    const double left = x - width / 2;
    addPlate(board, {left, -200, width, 330}, 0xf2dcae);
    addPlate(board, {left + 14, -186, width - 28, 160}, game.color, 14);
    DisplayUtil::addTo(board, G::assetMgr->getIcon(game.icon, 2.4), x, -106);
    addText(board, {left, -16, width, 48}, game.nameText, "Lobster Two", 32, ink);
    addText(board, {left + 12, 36, width - 24, 80}, game.lineText, "Comic Neue", 22, ink);
}

// Around its middle, for a screen of 1024 x 768.
Ref<Sprite> makeBoard(PromoScreen::Kind kind) {
    const bool isList = kind == PromoScreen::moreGames;
    const double half = isList ? 430 : 300;
    const auto board = make<Sprite>();
    addPlate(*board, {-half - 10, -270, 2 * half + 20, 576}, 0x8b5a34, 32);
    addPlate(*board, {-half, -260, 2 * half, 556}, paper, 24);
    addPlate(*board, {-220, -300, 440, 70}, 0x8f6bc4);
    addText(*board, {-220, -300, 440, 70}, isList ? moreGamesText : newGameText, "Lobster Two", 38, white);
    if (isList)
        for (int i = 0; i < int(std::size(games)); ++i) addCard(*board, games[i], (i - 1) * 276, 256);
    else
        addCard(*board, games[0], 0, 500);
    addText(*board, {-half, 144, 2 * half, 44}, standInText, "Comic Neue", 20, ink);
    addPlate(*board, buttonArea, 0x7fc03a);
    addText(*board, buttonArea, isList ? backText : playText, "Comic Neue", 30, white);
    return board;
}

}  // namespace

PromoScreen::PromoScreen(Kind kind, IGraphicsDevice& device) : kind_(kind), device_(device) {
    const int width = device.getViewportWidth(), height = device.getViewportHeight();
    const double scale = std::min(width / 1024.0, height / 768.0);
    const Ref<Sprite> board = makeBoard(kind);
    DisplayUtil::addTo(*page_, board, width / 2.0, height / 2.0, scale, scale);
    button_ = board->matrix().apply(buttonArea);

    if (kind == moreGames) {
        Drawing::drawRectangle(page_->graphics, width, height, 0x2c1c12, 0, 0, 0.6);
        takeTouches();
        return;
    }
    const auto bitmap = make<platform::Bitmap>(width, height);
    bitmap->draw(*page_, {});
    image_ = device.createImage(bitmap);
}

void PromoScreen::takeTouches() {
    platform::keepTouches(*page_);
    page_->addEventListener("touchTap", bind(this, [this](platform::TouchEvent& touch) {
                                onPointerReleased(int(touch.stageX), int(touch.stageY));
                            }));
}

int PromoScreen::render() {
    if (state_ == STATE_Minimized) return 0;
    if (image_) {
        const Rectangle screen{0, 0, double(image_->width()), double(image_->height())};
        device_.drawImage(nullptr, {}, screen, 0xff2f6148);
        device_.drawImage(image_, {}, screen, 0xffffffff);
    }
    return framesAtRest;
}

bool PromoScreen::setState(int state) {
    state_ = state;
    if (kind_ == moreGames) state == STATE_Minimized ? page_->removeFromParent() : G::stage->addChild(page_);
    return true;
}

void PromoScreen::destroy() {
    page_->removeFromParent();
    if (image_) device_.destroyImage(std::exchange(image_, nullptr));
}

bool PromoScreen::onPointerReleased(int x, int y) {
    if (button_.contains(x, y)) setState(STATE_Minimized);
    return true;
}

bool PromoScreen::onKeyPressed(int code) {
    return code == KEY_BASE + platform::KeyEvent::escape && setState(STATE_Minimized);
}

}  // namespace fern::sandbox
