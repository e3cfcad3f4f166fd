/*
 * Keeps one text field on the stage and replaces its text with each info line; other levels fall
 * to the empty methods of ILogger.
 */
#include "core/log/TextFieldLogger.h"

#include "platform/stage/Stage.h"
#include "platform/stage/TextField.h"

namespace fern {

TextFieldLogger::TextFieldLogger(const Ref<platform::Stage>& stage) : field_(make<platform::TextField>()) {
    field_->mouseEnabled = false;
    field_->setBackground(true, 0x000000);
    field_->setFormat({.size = 50, .color = 0xffffff, .bold = true});
    field_->setAutoSize(platform::TextField::AutoSize::left);
    stage->addChild(field_);
}

void TextFieldLogger::info(const std::string& line) { field_->setText(line); }

}  // namespace fern
