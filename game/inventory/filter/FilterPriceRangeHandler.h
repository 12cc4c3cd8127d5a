#pragma once

#include <memory>

#include "engine/ui/InputField.h"
#include "engine/ui/RangeSlider.h"
#include "game/character/filter/FilterScreen.h"

namespace inventory {

/// Two prices to slide or to type, which it writes into the set.
class FilterPriceRangeHandler : public Component {
public:
    Ref<InputField> lowPriceText, highPriceText;
    Ref<RangeSlider> rangeSlider;

    static Ref<FilterPriceRangeHandler> Make(SceneObject& parent);

    void Initialize(const std::shared_ptr<FilterSet>& filterSet);

    /// To the nearest hundred, unless that leaves the bounds or the other price no room. Within a small range, to the
    /// nearest whole price.
    static float GetRoundOfHundred(float price, bool isMinValue, const PriceRangeValue& priceRange);

    void OnCreated() override;

private:
    void OnSliderValueChanged(float low, float high);
    void OnLowPriceValueChanged(const std::string& text);
    void OnHighPriceValueChanged(const std::string& text);
    void ChoosePrices(float low, float high);
    void ShowPrices(float low, float high);

    std::shared_ptr<FilterSet> filterSet_;
    PriceRangeValue priceRange_;
};

}
