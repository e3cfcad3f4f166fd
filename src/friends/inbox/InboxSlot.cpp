/*
 * Builds the card of one inbox entry: the sender, a stamped picture with a text, one action and a
 * delete button. An entry is shown in full only if its picture, its text and the text's parameters
 * are all known to this game; otherwise the same layout carries a request to update. Accepting and
 * deleting both report to the social facade and then send `closed`, on which the owner takes the
 * card away.
 */
#include "friends/inbox/InboxSlot.h"

#include "core/BuildConfig.h"
#include "core/content/Content.h"
#include "core/content/LanguageManager.h"
#include "core/G.h"
#include "core/ObjectUtil.h"
#include "friends/FriendParts.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "platform/device/Device.h"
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

constexpr double avatarWidth = 150, stampWidth = 144, actionsWidth = 262;

// Not by `getData`: an id that another player has sent is no error of our content.
std::string pictureInTable(std::string_view table, const std::string& id, const std::string& folder) {
    const Value row = ArrayUtil::find(G::cnt->getTable(table), "id", id);
    // A missing row gives an empty path, which `build` treats as something this game does not
    // know.
    return row.isObject() ? folder + row["img"].toText() : "";
}

// Empty for what this game does not know.
std::string pictureOf(const RequestItemId& id) {
    if (id.item.empty()) return {};
    if (id.kind == RequestItemId::INVITE_NEIGHBOUR) return "popups/icon_friends";
    if (id.kind == RequestItemId::HIRE) return pictureInTable(Tables::BUILDINGS, id.item, "thumbnails/");
    // A kind not named here still gets a picture as long as it has an item, so an unfamiliar kind
    // alone does not lead to the update card.
    if (id.kind != RequestItemId::ASK && id.kind != RequestItemId::RESOURCE && id.kind != RequestItemId::ENERGY)
        return "resources/gift";
    // Resources are searched first even for energy, so an id found in both tables shows the
    // resource.
    const std::string resource = pictureInTable(Tables::RESOURCES, id.item, "resources/");
    return resource.empty() ? pictureInTable(Tables::ENERGY, id.item, "resources/") : resource;
}

}  // namespace

InboxSlot::InboxSlot(const Value& inboxEntry, double width) : entry(inboxEntry), width_(width) {}

// Told by the start of the item id, while a gift is told by the entry's type.
bool InboxSlot::isInvitation() const { return entry["itemID"].text().starts_with(RequestItemId::INVITE_NEIGHBOUR); }

void InboxSlot::build() {
    const std::string name = entry["userName"].toText();
    addStretched(*this, "card", {-width_ / 2, -height / 2, width_, height});
    addSender(name);
    addButton("delete", "button_x_ipad", {width_ / 2 - 48, 0, 0.72}, {}, bind(this, &InboxSlot::discard));

    const std::string picture = pictureOf(RequestItemId::read(entry["itemID"].text()));
    const std::optional<TextParameters> parameters = readParameters(name);
    // A missing number becomes -1, which must not be the id of a text.
    const int text = entry["textLockit"].toInt(-1);
    // One unknown part is enough: a familiar resource with a text id that this game lacks also
    // ends here.
    if (picture.empty() || !parameters || !G::languageMgr->hasText(text)) {
        addBody("popups/icon_update_app", needsUpdateText, {});
        addAction("update", "button_mobile_blue_ipad", G::cnt->getLockit(updateText),
                  unowned([] { platform::openAddress(BuildConfig::storePageURL); }));
        // There is nothing to accept on such a card, but the delete button was added above and
        // still works.
        return;
    }
    addBody(picture, text, *parameters);
    addAction("ok", "button_mobile_green_ipad", G::cnt->getLockit(isGift() || isInvitation() ? acceptText : sendText),
              bind(this, &InboxSlot::accept));
}

void InboxSlot::addSender(const std::string& name) {
    // Places count from the middle of the card. At a width of 960 its left edge is -480 and the
    // avatar's middle is 75 + 18 - 480 = -387.
    FriendParts::addFramedAvatar(*this, entry["publisherID"].toText(), {avatarWidth / 2 + 18 - width_ / 2, 0, 1.28});
    const int header = isInvitation() ? invitationHeaderText : isGift() ? giftHeaderText : requestHeaderText;
    addForeignText("ink", {textLeft(), -74, textWidth(), 76}, G::cnt->getLockit(header),
                   {.parameters = {name}, .vAlign = IText::BOTTOM});
}

// What it is about is its stamp.
void InboxSlot::addBody(const std::string& picture, int text, const TextParameters& parameters) {
    // At 960 this is 480 - 262 - 72 = 146, so the stamp's column begins at 74. The text runs from
    // -294 for 360 and ends at 66, which leaves 8 between them.
    const double stamp = width_ / 2 - actionsWidth - stampWidth / 2;
    addImage(isGift() ? "stamp_rose" : isInvitation() ? "stamp_green" : "stamp_blue", {stamp, 0});
    const Ref<GUIImage> image = add(make<GUIImage>(), {stamp, 0});
    image->setMaxSize(84, 84);
    GUIAssets::drawImage(*image, picture, true);
    addForeignText("ink_small", {textLeft(), 10, textWidth(), 70}, G::cnt->getLockit(text), {.parameters = parameters});
}

Ref<GUIButton> InboxSlot::addAction(std::string_view id, std::string_view colour, const std::string& label,
                                    const Callback<>& action) {
    // At 960 the button reaches from 228 to 392, short of the delete button, whose middle is at
    // 432.
    return addButton(id, colour, buttonPlace({width_ / 2 - actionsWidth + 10, -34, 164, 68}), label, action);
}

double InboxSlot::textLeft() const { return avatarWidth + 36 - width_ / 2; }
double InboxSlot::textWidth() const { return width_ - avatarWidth - stampWidth - actionsWidth - 44; }

std::optional<TextParameters> InboxSlot::readParameters(const std::string& senderName) const {
    // An invitation has the sender's name as its one parameter, and the entry's list of ids is not
    // read.
    if (isInvitation()) return TextParameters{senderName};
    TextParameters parameters;
    for (const Value& id : entry["lockitParamsIDs"].items()) {
        // One unknown id rejects the whole list, since a text with a hole in it would be wrong. An
        // empty list is fine and gives no parameters.
        if (!G::languageMgr->hasText(id.toInt(-1))) return std::nullopt;
        parameters.emplace_back(G::cnt->getLockit(id.toInt()));
    }
    return parameters;
}

void InboxSlot::accept() {
    G::facebook->askResponse(entry["id"].toText());
    // Last, because the listener may dispose of this card.
    closed.dispatch(*this);
}

void InboxSlot::discard() {
    G::facebook->deleteRequest(entry["id"].toText());
    // Last here too, for the same reason.
    closed.dispatch(*this);
}

}  // namespace fern
