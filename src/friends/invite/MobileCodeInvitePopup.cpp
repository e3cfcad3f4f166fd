#include "friends/invite/MobileCodeInvitePopup.h"

#include "core/Common.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "economy/Player.h"
#include "friends/FriendParts.h"
#include "gui/controls/EditableTextField.h"
#include "gui/widgets/Widgets.h"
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

std::string withCode(int text) { return LockitUtil::getText(text, {G::player->getPlayerCode()}); }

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
    addText("information", {-460, -226, 920, 60}, G::cnt->getLockit(explanationText), {.vAlign = IText::MIDDLE});
    addOwnCode();
    addFriendsCode();
    hideMarks();
    center();

    listeners.onServerMessage("code_response", bind(this, &MobileCodeInvitePopup::onResponse));
}

MobileCodeInvitePopup::~MobileCodeInvitePopup() = default;

void MobileCodeInvitePopup::addOwnCode() {
    const Ref<GUIContainer> paper = addGroup({-240, 30});
    paper->addImage("code_paper");
    paper->addText("hint_3", {-200, -150, 400, 44}, G::cnt->getLockit(ownCodeText), {.vAlign = IText::MIDDLE});
    paper->addText("player_code", {-200, -76, 400, 84}, G::player->getPlayerCode(), {.vAlign = IText::MIDDLE});

    std::vector<Share> shares = {byMail, byFeed};
    if (platform::Device::instance().canSendSMS()) shares.insert(shares.begin(), byMessage);
    const double pitch = 426.0 / double(shares.size());
    double x = (pitch - 426) / 2;
    for (const Share& share : shares) {
        paper->addButton(share.id, "button_mobile_blue_ipad", {x, 118, (pitch - 8) / 310, 0.8},
                         G::cnt->getLockit(share.text), unowned(share.send));
        x += pitch;
    }
}

void MobileCodeInvitePopup::addFriendsCode() {
    addImage("code_paper", {240, 30});
    addText("hint_3", {40, -120, 400, 44}, G::cnt->getLockit(friendsCodeText), {.vAlign = IText::MIDDLE});
    addImage("code_field", {240, -4});
    field_ = listeners.own(EditableTextField::over(*this, "hint_3", {90, -24, 300, 44}));
    field_->setMaxChars(codeLength);
    field_->textInput.add(bind(this, &MobileCodeInvitePopup::hideMarks));
    addButton("invite_code", "button_mobile_green_ipad", {240, 148, 0.9, 0.8}, G::cnt->getLockit(inviteText),
              bind(this, &MobileCodeInvitePopup::invite));

    sentMark_ = FriendParts::addSentMark(*this, {270, 72});
    invalidMark_ = addGroup({240, 72});
    invalidMark_->addImage("cross_red", {-130, 0});
    invalidMark_->addText("condition_undone", {-98, -24, 290, 48}, G::cnt->getLockit(invalidText),
                          {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
}

void MobileCodeInvitePopup::invite() {
    hideMarks();
    G::facebook->inviteByCode(field_->getText());
}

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
