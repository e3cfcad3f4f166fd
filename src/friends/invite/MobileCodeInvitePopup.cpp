/*
 * Builds a page with two equal cards: the left one shows the player's own code above the buttons
 * that pass it on, the right one takes a friend's code. The constructor creates both cards first,
 * then hides the result marks and starts to listen. A tap on the invite button sends the text of
 * the field through G::facebook, and the result arrives apart from that call, as the server
 * message "code_response". onResponse turns it into one of two marks, which vanish on the next
 * input or attempt.
 */
#include "friends/invite/MobileCodeInvitePopup.h"

#include "core/Common.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "economy/Player.h"
#include "friends/FriendParts.h"
#include "gui/controls/EditableTextField.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "platform/device/Device.h"
#include "social/Facebook.h"

namespace fern {

namespace {

constexpr int titleText = 4630;
constexpr int explanationText = 4631;
constexpr int ownCodeText = 4632;
constexpr int messageButtonText = 4633;
constexpr int mailButtonText = 4634;
constexpr int feedButtonText = 4635;
constexpr int friendsCodeText = 4636;
constexpr int inviteText = 4637;
constexpr int messageText = 4649;
constexpr int mailSubjectText = 4650;
constexpr int mailBodyText = 4651;
constexpr int invalidText = 4655;

constexpr int codeLength = 8;

constexpr double gap = 14, margin = 16;
constexpr double buttonHeight = 72, buttonGap = 8;

// The code's box, shared by the inset that addCard draws and the text or field laid over it. It
// must stay below the heading: picture and heading end at 16 + 230 + 8 + 46 = 300, and the box
// starts at 308.
Rectangle codeIn(const Rectangle& card) { return {card.x + margin, card.y + 308, card.width - 2 * margin, 84}; }

// Reads the player's code when it is called, so a message carries the code as it is at the tap.
std::string withCode(int text) { return LockitUtil::getText(text, {G::player->getPlayerCode()}); }

// The action is a plain function pointer, so its lambda can capture nothing and has to reach the
// player and the services through globals.
struct Share {
    std::string_view id;
    int text;
    void (*send)();
};

const Share byMessage = {"share_sms", messageButtonText,
                         [] { platform::Device::instance().createSMS(withCode(messageText)); }};
const Share byMail = {"share_mail", mailButtonText,
                      [] { Common::sendMail({}, G::cnt->getLockit(mailSubjectText), withCode(mailBodyText)); }};
const Share byFeed = {"share", feedButtonText, [] { G::facebook->feed("code_invite", {G::player->getPlayerCode()}); }};

}  // namespace

Ref<MobilePopupWindow> MobileCodeInvitePopup::create(const Value&) { return make<MobileCodeInvitePopup>(); }

MobileCodeInvitePopup::MobileCodeInvitePopup() {
    FriendParts::addFrameWithBackButton(*this, titleText, unowned(FriendParts::backToFriendsList));
    const Rectangle page = getPage(*this);
    // On a page 1000 wide each card gets (1000 - 14) / 2 = 493. The cards start 50 below the
    // page's top, which leaves 6 free under the explanation.
    const double width = (page.width - gap) / 2, top = page.y + 50, height = page.bottom() - top;
    addText("ink", {page.x, page.y - 6, page.width, 50}, G::cnt->getLockit(explanationText), {.vAlign = IText::MIDDLE});
    addOwnCode({page.x, top, width, height});
    addFriendsCode({page.x + width + gap, top, width, height});
    // Has to follow addFriendsCode, which creates both marks; before it they are null.
    hideMarks();
    center();

    listeners.onServerMessage("code_response", bind(this, &MobileCodeInvitePopup::onResponse));
}

MobileCodeInvitePopup::~MobileCodeInvitePopup() = default;

// The common part of both cards, drawn from back to front: card, landscape, picture, heading and
// inset. Callers add their code text or field afterwards so that it lies on the inset. The
// heading's text number also picks the landscape's variety, so the two cards pass different ones.
void MobileCodeInvitePopup::addCard(const Rectangle& card, std::string_view picture, int headingText) {
    const Rectangle view{card.x + margin, card.y + margin, card.width - 2 * margin, 230};
    addStretched(*this, "card", card);
    addLandscape(*this, view, {.picture = "view_sky", .variety = headingText});
    addImage(picture, {view.center().x, view.center().y + 18, 1.05});
    addText("heading_small", {view.x, view.bottom() + 8, view.width, 46}, G::cnt->getLockit(headingText),
            {.vAlign = IText::MIDDLE});
    addStretched(*this, "inset", codeIn(card));
}

void MobileCodeInvitePopup::addOwnCode(const Rectangle& card) {
    addCard(card, "invite_code", ownCodeText);
    addText("player_code", codeIn(card), G::player->getPlayerCode(), {.vAlign = IText::MIDDLE});

    std::vector<Share> shares = {byMail, byFeed};
    // The message button comes first, but only on a device that can send one; the row then holds
    // three buttons instead of two.
    if (platform::Device::instance().canSendSMS()) shares.insert(shares.begin(), byMessage);
    // One gap is added to the inner width because the last button needs none behind it. In a card
    // 493 wide, three buttons give a pitch of (461 + 8) / 3 = 156.3 and are 148.3 wide each; with
    // their two gaps they fill exactly 461.
    const double pitch = (card.width - 2 * margin + buttonGap) / double(shares.size());
    double x = card.x + margin;
    for (const Share& share : shares) {
        addButton(share.id, "button_mobile_blue_ipad",
                  buttonPlace({x, card.bottom() - margin - buttonHeight, pitch - buttonGap, buttonHeight}),
                  G::cnt->getLockit(share.text), unowned(share.send));
        x += pitch;
    }
}

void MobileCodeInvitePopup::addFriendsCode(const Rectangle& card) {
    addCard(card, "invite_suggested", friendsCodeText);
    const Rectangle code = codeIn(card);
    field_ =
        listeners.own(EditableTextField::over(*this, "player_code", {code.x + 10, code.y + 4, code.width - 20, 74}));
    field_->setMaxChars(codeLength);
    field_->setText({});  // a blank would be sent as a code
    // A mark belongs to the code that was sent, so it goes as soon as the text is edited.
    field_->textInput.add(bind(this, &MobileCodeInvitePopup::hideMarks));
    addButton("invite_code", "button_mobile_green_ipad",
              buttonPlace({code.x, card.bottom() - margin - buttonHeight, code.width, buttonHeight}),
              G::cnt->getLockit(inviteText), bind(this, &MobileCodeInvitePopup::invite));

    const double marksY = code.bottom() + 24;
    // Both marks take the same place under the code box, which works because onResponse shows just
    // one of them.
    sentMark_ = FriendParts::addSentMark(*this, {code.center().x + 30, marksY});
    invalidMark_ = addGroup({code.center().x, marksY});
    invalidMark_->addImage("cross_red", {-130, 0, 0.8});
    invalidMark_->addText("condition_undone", {-98, -24, 290, 48}, G::cnt->getLockit(invalidText),
                          {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
}

// Clears the last result first, so that a mark seen afterwards comes from a later answer. The text
// is sent as it stands, and the answer decides whether it was a valid code.
void MobileCodeInvitePopup::invite() {
    hideMarks();
    G::facebook->inviteByCode(field_->getText());
}

// Any status other than "success" counts as an invalid code, so each answer leaves exactly one
// mark visible.
void MobileCodeInvitePopup::onResponse(const Value& response) {
    const bool isSent = response["status"] == "success";
    sentMark_->setVisible(isSent);
    invalidMark_->setVisible(!isSent);
}

void MobileCodeInvitePopup::hideMarks() {
    sentMark_->setVisible(false);
    invalidMark_->setVisible(false);
}

}  // namespace fern
