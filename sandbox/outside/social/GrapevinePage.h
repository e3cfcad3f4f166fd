#pragma once

#include <string>
#include <vector>

#include "platform/stage/Sprite.h"
#include "social/network/WebSurface.h"

namespace fern::sandbox {

// A page of the stand-in network, drawn in place of a browser's: a heading, some lines, and a button for each choice.
class GrapevinePage : public WebSurface {
public:
    struct Choice {
        std::string label;
        Callback<> chosen;
        bool isMain = true;
    };
    struct Content {
        std::string heading;
        std::string text;
        std::vector<Choice> choices;
    };

    void load(Content content, bool fails = false);            // which takes a moment
    void showAtOnce(Content content, platform::Stage& stage);  // over the whole screen, as another application does

    void showOn(platform::Stage& stage) override;
    void setViewport(const Rectangle& viewport) override;
    void stop() override { isLoading_ = false; }
    void dispose() override;

private:
    void draw(Point size);
    void addButton(const Choice& choice, const Rectangle& place);

    const Ref<platform::Sprite> sheet_ = make<platform::Sprite>();
    Content content_;
    bool isLoading_ = false;
};

}  // namespace fern::sandbox
