#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

class SpecialOffer;

// The page of one offer: its picture, its texts, the countdown to its end, and a button that leads to what it is about.
class BaseSpecialOfferContainer : public GUIContainer {
public:
    // Of the kind for its type. `addedTime` is by how many seconds the offer has just been extended.
    static Ref<BaseSpecialOfferContainer> createOfferContainer(const Ref<SpecialOffer>& offer, int addedTime);
    BaseSpecialOfferContainer(const Ref<SpecialOffer>& offer, int addedTime);
    ~BaseSpecialOfferContainer() override;

    std::string getId() const { return row_["id"].toText(); }
    void animateAddingTime();  // once the window stands
    void dispose() override;

protected:
    void created() override;
    void showBtnText();

    virtual void setupOfferImg();
    virtual bool showPromotionStar() const { return row_["img_text_params"].size() == 0; }
    virtual Place getPromotionStarPlace() const { return {340, -82}; }
    virtual bool showBtn() const { return true; }
    virtual std::string getBtnText() const;
    virtual void buttonPressed();  // only closes the window

    const Ref<SpecialOffer> specialOffer_;
    const Value row_;  // the offer forgets it when it ends

private:
    void addOkButton();
    void addCountdown();
    void addCancelButton();

    int secondsBeforeExtension() const;
    void showTime(const std::string& text);
    void startTextUpdate();
    void updateTimer();

    const int addedTime_;
    bool awaitsCountUp_ = false;
    Ref<GUITextField> timerTextField_;
    Ref<GUIButton> okButton_;
};

}  // namespace fern
