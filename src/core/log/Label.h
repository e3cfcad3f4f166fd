#pragma once

#include "platform/stage/TextField.h"

namespace fern {

// A text as large as it needs to be, which pointers pass through.
class Label : public platform::TextField {
public:
    explicit Label(std::string text = {}, double size = 15, std::uint32_t color = 0) {
        mouseEnabled = false;
        setMultiline(true);
        setAutoSize(AutoSize::left);
        setFormat({.size = size, .color = color});
        setText(std::move(text));
    }
};

}  // namespace fern
