/*
 * Covers the stage with a white sheet that holds one message, three square buttons and a column of
 * stored addresses. A message that comes while the sheet is up waits in `waiting_`, and closing
 * brings up the next. Choosing an address points the socket at it, and the send button passes on
 * the text shown. The column and the stored list have to keep the same order, because a deletion
 * finds its stored entry by the button's index.
 */
#include "core/log/MessageScreen.h"

#include "core/log/Box.h"
#include "core/log/Label.h"
#include "core/log/PushButton.h"
#include "platform/io/SharedObject.h"
#include "platform/stage/KeepTouches.h"
#include "platform/stage/Stage.h"

namespace fern {

using namespace platform;

namespace {

constexpr std::uint32_t port = 4444;
constexpr std::string_view storedName = "socket_logger_ips";

std::vector<std::string> storedAddresses() {
    const Value record = SharedObject::read(storedName);
    std::vector<std::string> addresses;
    for (const Value& address : record["ips"].items()) addresses.push_back(address.toText());
    return addresses;
}

void storeAddresses(const std::vector<std::string>& addresses) {
    Value list = Value::list();
    for (const std::string& address : addresses) list.push(address);
    SharedObject::write(storedName, {{"ips", list}});
}

}  // namespace

// Members are initialised in the order of their declaration, so side_ must stay ahead of
// textSize_, and that ahead of text_. At 320 dots per inch they are 200 and 30, at 160 they are
// 100 and 15. longPress_ ticks once, after 1.5 seconds.
MessageScreen::MessageScreen(const Ref<Stage>& stage)
    : home_(stage), side_(stage->dotsPerInch() > 200 ? 200 : 100), textSize_(side_ * 0.15),
      addressField_(make<TextField>()), text_(make<Label>("", textSize_)), addresses_(make<Box>(Box::Direction::down)),
      longPress_(make<Timer>(1500, 1)), socket_(make<SocketQueue>()) {
    platform::keepTouches(*this);

    addressField_->setEditable(true);
    addressField_->setBackground(true, 0x000000);
    addressField_->setFormat({.size = textSize_, .color = 0xffffff});
    addressField_->setText("wire new ip here");
    addressField_->setSize(side_, side_);
    addChild(addressField_);

    const double width = stage->fullScreenWidth();
    // With a width of 1200 and a side of 100, the add, send and close buttons stand at x = 100,
    // 700 and 1100.
    addButton(side_, 0x00FF00, &MessageScreen::addAddress);
    addButton(width * 2 / 3 - side_, 0x0000FF, &MessageScreen::send);
    addButton(width - side_, 0x000000, &MessageScreen::close);

    text_->setWordWrap(true);
    text_->setPosition(side_ * 1.05, 100);
    text_->setSize(width - text_->x(), 0);
    addChild(text_);

    addresses_->setY(side_ + 20);
    addChild(addresses_);
    // Stored addresses are only listed. No server is set until one of them is tapped or a new one
    // is added.
    for (const std::string& address : storedAddresses()) listAddress(address);
}

void MessageScreen::addButton(double x, std::uint32_t color, void (MessageScreen::*action)()) {
    const auto button = make<PushButton>(side_, side_, color);
    button->setX(x);
    button->tapped.add(bind(this, action));
    addChild(button);
}

// --- Messages

void MessageScreen::show(const std::string& message, std::uint32_t color) {
    // Being on the stage means that a message is still being read, so the new one must not replace
    // it.
    if (stage())
        waiting_.push_back({message, color});
    else
        display({message, color});
    home_->addChild(this);
}

void MessageScreen::display(const Message& message) {
    graphics.clear();
    graphics.beginFill(0xFFFFFF);
    graphics.drawRect(0, 0, home_->fullScreenWidth(), home_->fullScreenHeight());
    text_->setFormat({.size = textSize_, .color = message.color});
    text_->setText(message.text);
}

void MessageScreen::send() { socket_->send(text_->text()); }

void MessageScreen::close() {
    // This has to come before show(), which would otherwise find the screen on the stage and put
    // the message back at the end of the queue.
    removeFromParent();
    if (waiting_.empty()) return;
    const Message next = waiting_.front();
    waiting_.pop_front();
    show(next.text, next.color);
}

// --- Addresses

void MessageScreen::addAddress() {
    const std::string address = addressField_->text();
    listAddress(address);
    // listAddress has just appended its button, so the last child is the new address. It goes to
    // the end of the stored list too, which keeps both orders equal; an address entered twice is
    // stored twice.
    choose(refCast<PushButton>(addresses_->childAt(addresses_->childCount() - 1)));
    std::vector<std::string> stored = storedAddresses();
    stored.push_back(address);
    storeAddresses(stored);
}

void MessageScreen::listAddress(const std::string& address) {
    const auto button = make<PushButton>(side_, side_ / 2, 0, address, textSize_);
    button->addEventListener("mouseDown", bind(this, &MessageScreen::onAddressDown));
    button->addEventListener("mouseUp", bind(this, &MessageScreen::onAddressUp));
    button->addEventListener("click", bind(this, &MessageScreen::onAddressTap));
    addresses_->add(button);
    colorAddresses();
}

void MessageScreen::colorAddresses() {
    // Colours alternate by position, so the whole column is painted again after an insertion or a
    // removal.
    for (int i = 0; i < addresses_->childCount(); ++i)
        refCast<PushButton>(addresses_->childAt(i))->setColor(i % 2 == 0 ? 0x282828 : 0x000000);
}

void MessageScreen::choose(const Ref<PushButton>& address) {
    // current_ may have been deleted from the column since; the reference still holds the button,
    // so its filter can be taken off.
    if (current_) current_->setFilters({});
    current_ = address;
    current_->setFilters(
        {{.kind = Filter::Kind::dropShadow, .color = 0x666666, .blurX = 5, .blurY = 5, .distance = 5}});
    socket_->setServer(current_->label(), port);
}

void MessageScreen::onAddressDown() {
    // Each press counts from zero, whatever an earlier one left on the timer.
    longPress_->reset();
    longPress_->start();
}

void MessageScreen::onAddressUp(MouseEvent& event) {
    // No tick means that the press was shorter than 1.5 seconds: the click that follows then
    // chooses the address.
    if (longPress_->currentCount() == 0) return;
    longPress_->reset();
    event.stopPropagation();
    const auto button = refCast<PushButton>(event.currentTarget);
    button->removeEventListener("click", bind(this, &MessageScreen::onAddressTap));  // which follows the release
    std::vector<std::string> stored = storedAddresses();
    // The index must be taken before the button leaves the column. It is checked against the list
    // just read, which may be shorter than the column.
    const int place = addresses_->indexOf(button.get());
    if (place >= 0 && place < int(stored.size())) stored.erase(stored.begin() + place);
    storeAddresses(stored);
    addresses_->remove(button.get());
    colorAddresses();
}

void MessageScreen::onAddressTap(MouseEvent& event) {
    longPress_->reset();
    choose(refCast<PushButton>(event.currentTarget));
}

}  // namespace fern
