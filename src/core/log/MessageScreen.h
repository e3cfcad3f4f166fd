#pragma once

#include <deque>

#include "core/log/SocketQueue.h"
#include "platform/stage/InputEvents.h"
#include "platform/stage/Sprite.h"
#include "platform/stage/TextField.h"

namespace fern {

class Box;
class Label;
class PushButton;

// Shows messages to developers one at a time, and sends them on to a machine whose address they choose. A long press on
// an address forgets it.
class MessageScreen : public platform::Sprite {
public:
    explicit MessageScreen(const Ref<platform::Stage>& stage);

    void show(const std::string& message, std::uint32_t color);

private:
    struct Message {
        std::string text;
        std::uint32_t color;
    };

    void addButton(double x, std::uint32_t color, void (MessageScreen::*action)());
    void display(const Message& message);
    void addAddress();
    void send();
    void close();

    void listAddress(const std::string& address);
    void colorAddresses();
    void choose(const Ref<PushButton>& address);
    void onAddressDown();
    void onAddressUp(platform::MouseEvent& event);
    void onAddressTap(platform::MouseEvent& event);

    Ref<platform::Stage> home_;
    double side_;  // of a square control
    double textSize_;
    Ref<platform::TextField> addressField_;
    Ref<Label> text_;
    Ref<Box> addresses_;
    Ref<PushButton> current_;
    Ref<platform::Timer> longPress_;
    Ref<SocketQueue> socket_;
    std::deque<Message> waiting_;
};

}  // namespace fern
