#include "friends/inbox/InboxSlot.h"

#include "core/BuildConfig.h"
#include "core/content/Content.h"
#include "core/content/LanguageManager.h"
#include "core/G.h"
#include "core/ObjectUtil.h"
#include "friends/FriendParts.h"
#include "friends/MobileFriendAvatar.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/Widgets.h"
#include "platform/base/Utf.h"
#include "platform/device/Device.h"
#include "platform/io/Formats.h"
#include "social/Facebook.h"
#include "social/news/RequestItemId.h"

namespace fern {

namespace {

constexpr int invitationHeaderText = 4652;
constexpr int giftHeaderText = 3916;
constexpr int requestHeaderText = 3917;
constexpr int needsUpdateText = 3914;
constexpr int updateText = 3915;
constexpr int acceptText = 308;
constexpr int sendText = 3729;

// Not by `getData`: an id that another player has sent is no error of our content.
std::string pictureInTable(std::string_view table, const std::string& id, const std::string& folder) {
    const Value row = ArrayUtil::find(G::cnt->getTable(table), "id", id);
    return row.isObject() ? folder + row["img"].toText() : "";
}

// Empty for what this game does not know.
std::string pictureOf(const RequestItemId& id) {
    if (id.item.empty()) return {};
    if (id.kind == RequestItemId::INVITE_NEIGHBOUR) return "popups/icon_friends";
    if (id.kind == RequestItemId::HIRE) return pictureInTable(Tables::BUILDINGS, id.item, "thumbnails/");
    if (id.kind != RequestItemId::ASK && id.kind != RequestItemId::RESOURCE && id.kind != RequestItemId::ENERGY)
        return "resources/gift";
    const std::string resource = pictureInTable(Tables::RESOURCES, id.item, "resources/");
    return resource.empty() ? pictureInTable(Tables::ENERGY, id.item, "resources/") : resource;
}

}  // namespace

InboxSlot::InboxSlot(const Value& inboxEntry) : entry(inboxEntry) {}

bool InboxSlot::isInvitation() const { return entry["itemID"].text().starts_with(RequestItemId::INVITE_NEIGHBOUR); }

void InboxSlot::build() {
    const std::string name = classicUnescape(entry["userName"].toText());
    addImage("inbox_card");
    addImage("big_wood_hole", {0, -18, 2.1, 0.6});
    addSender(name);
    addButton("delete", "button_x_brown_ipad", {408, -48, 0.75}, {}, bind(this, &InboxSlot::discard));

    const std::string picture = pictureOf(RequestItemId::read(entry["itemID"].text()));
    const std::optional<TextParameters> parameters = readParameters(name);
    const int text = entry["textLockit"].toInt(-1);
    if (picture.empty() || !parameters || !G::languageMgr->hasText(text)) {
        addBody("popups/icon_update_app", needsUpdateText, {});
        addAction("update", G::cnt->getLockit(updateText),
                  unowned([] { platform::openAddress(BuildConfig::storePageURL); }));
        return;
    }
    addBody(picture, text, *parameters);
    const auto answer = addAction(
        "ok", isGift() || isInvitation() ? toUpper(G::cnt->getLockit(acceptText)) : G::cnt->getLockit(sendText),
        bind(this, &InboxSlot::accept));
    if (isInvitation()) FriendParts::enableWhilePlaceIsFree(answer);
}

void InboxSlot::addSender(const std::string& name) {
    const std::string sender = entry["publisherID"].toText();
    add(make<MobileFriendAvatar>(sender, 50, 50), {-384, -48});
    addImage("friend_frame", {-384, -48, 0.5});
    const int header = isInvitation() ? invitationHeaderText : isGift() ? giftHeaderText : requestHeaderText;
    addForeignText("hint_blue", {-325, -70, 690, 44}, G::cnt->getLockit(header),
                   {.parameters = {name}, .hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
}

void InboxSlot::addBody(const std::string& picture, int text, const TextParameters& parameters) {
    const Ref<GUIImage> image = add(make<GUIImage>(), {-384, 30});
    image->setMaxSize(80, 80);
    GUIAssets::drawImage(*image, picture, true);
    addForeignText("hint_2", {-325, -8, 500, 76}, G::cnt->getLockit(text),
                   {.parameters = parameters, .hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
}

Ref<GUIButton> InboxSlot::addAction(std::string_view id, const std::string& label, const Callback<>& action) {
    return addButton(id, "button_mobile_green_ipad", {314, 30, 0.72, 0.76}, label, action);
}

std::optional<TextParameters> InboxSlot::readParameters(const std::string& senderName) const {
    if (isInvitation()) return TextParameters{senderName};
    TextParameters parameters;
    for (const Value& id : entry["lockitParamsIDs"].items()) {
        if (!G::languageMgr->hasText(id.toInt(-1))) return std::nullopt;
        parameters.emplace_back(G::cnt->getLockit(id.toInt()));
    }
    return parameters;
}

void InboxSlot::accept() {
    G::facebook->askResponse(entry["id"].toText());
    closed.dispatch(*this);
}

void InboxSlot::discard() {
    G::facebook->deleteRequest(entry["id"].toText());
    closed.dispatch(*this);
}

}  // namespace fern
