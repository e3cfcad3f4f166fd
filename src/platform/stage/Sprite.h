#pragma once

#include <memory>

#include "platform/stage/Bitmap.h"
#include "platform/stage/DisplayObject.h"

namespace fern::platform {

// Vector drawing. Shapes are filled and outlined as they are added.
class Graphics {
public:
    explicit Graphics(Callback<> changed) : changed_(std::move(changed)) {}

    void clear();
    void lineStyle(double thickness, std::uint32_t color = 0, double alpha = 1);
    void noLine();
    void beginFill(std::uint32_t color, double alpha = 1);
    void beginBitmapFill(const Ref<Bitmap>& bitmap, const Matrix& matrix);
    void endFill();
    void drawRect(double x, double y, double width, double height);
    void drawRoundRect(double x, double y, double width, double height, double ellipseWidth, double ellipseHeight);
    void drawCircle(double x, double y, double radius);
    void drawEllipse(double x, double y, double width, double height);
    void drawTriangles(const std::vector<Point>& corners);
    void moveTo(double x, double y);
    void lineTo(double x, double y);

    Rectangle bounds() const;
    void paint(_cairo* canvas) const;

private:
    struct Step;
    void add(Step step);

    std::vector<std::shared_ptr<const Step>> steps_;
    Callback<> changed_;
};

// A container with a drawing of its own below its children.
class Sprite : public Container {
public:
    Sprite();

    Graphics graphics;
    Ref<Sprite> hitArea;      // decides where it is touched, when set
    bool buttonMode = false;  // a hand cursor

    DisplayObject* hit(Point point) override;

protected:
    Rectangle contentBounds() const override;
    void paint(_cairo* canvas) const override;
};

// A picture on the display list.
class Picture : public DisplayObject {
public:
    explicit Picture(Ref<Bitmap> bitmap = nullptr, bool smoothing = true);

    const Ref<Bitmap>& bitmap() const { return bitmap_; }
    void setBitmap(Ref<Bitmap> bitmap);
    bool smoothing;

protected:
    Rectangle contentBounds() const override;
    void paint(_cairo* canvas) const override;

private:
    Ref<Bitmap> bitmap_;
};

// A clip with numbered frames, from 1. Each frame lists what it shows; members keep their names over all frames.
class TimelineClip : public Sprite {
public:
    struct Frame {
        std::string label;
        std::vector<Ref<DisplayObject>> shown;
    };
    explicit TimelineClip(std::vector<Frame> frames);

    int currentFrame() const { return current_; }
    int totalFrames() const { return int(frames_.size()); }
    const std::string& currentLabel() const;
    const std::vector<Frame>& frames() const { return frames_; }
    void play() { playing_ = true; }
    void stop() { playing_ = false; }
    void gotoAndPlay(int frame);
    void gotoAndStop(int frame);
    void gotoAndPlay(std::string_view label);
    void gotoAndStop(std::string_view label);

protected:
    void created() override;

private:
    void show(int frame);
    void advance();

    std::vector<Frame> frames_;
    int current_ = 0;
    bool playing_ = true;
};

}  // namespace fern::platform
