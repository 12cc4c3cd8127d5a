/*
 * Builds a price control of two number fields and a slider with two handles, and keeps them in
 * step with a shared filter set. A move of the slider rounds both prices, writes them into the set
 * and shows them in the fields. A typed price is checked when its field loses the focus and, if it
 * fits, takes the same path through ChoosePrices. Initialize has to run before any of these
 * handlers, since they write through filterSet_.
 */
#include "game/inventory/filter/FilterPriceRangeHandler.h"

#include <cmath>

#include "engine/text/Parse.h"
#include "engine/ui/Widgets.h"
#include "game/ui/build/Build.h"

namespace inventory {

namespace {

Ref<InputField> PriceField(SceneObject& row, std::string name) {
    SceneObject& box = Share(Column(row, {.gap = 4}));
    Write(box, std::move(name), Small, Tone::Dim());
    auto field = TextField(box, "0", Large);
    field->content = InputField::Content::Integer;
    return field;
}

/// A round part in the middle of the track's height.
Ref<Rect> Part(SceneObject& track, Vec2 size, Color color) {
    auto rect = MakeWidget<Rect>("Part", track, size);
    RoundGround(rect->Owner(), color)->catchesTouches = false;
    return rect;
}

Ref<RangeSlider> PriceSlider(SceneObject& parent) {
    SceneObject& box = FixSize(Column(parent), {-1, Touchable});
    SceneObject& range = Stretch(MakeWidget<Rect>("Range", box)->Owner());
    // The track is inset by 28 on both sides, half of a 56 wide handle, which leaves room in the
    // box for a handle centred on an end.
    range.Get<Rect>()->SetOffsets({28, 0}, {-28, 0});
    // The range needs an invisible image of its own to catch touches, because Part turns them off
    // for the bar, the fill and the handles.
    range.Add<Image>([](Image& touch) {
        touch.color = Tone::None;
        touch.catchesTouches = true;
    });
    auto bar = Part(range, {0, 16}, Tone::Back());
    bar->anchorMin.x = 0;
    bar->anchorMax.x = 1;
    return range.Add<RangeSlider>([&](RangeSlider& slider) {
        slider.fill = Part(range, {0, 16}, Tone::Gold());
        for (Ref<Rect>* handle : {&slider.lowHandle, &slider.highHandle}) {
            *handle = Part(range, Vec2(56), Tone::Text());
            (*handle)->Get<Image>()->type = Image::Type::Simple;
        }
    });
}

}

Ref<FilterPriceRangeHandler> FilterPriceRangeHandler::Make(SceneObject& parent) {
    SceneObject& box = Column(parent, {.gap = 24});
    return box.Add<FilterPriceRangeHandler>([&](FilterPriceRangeHandler& made) {
        SceneObject& fields = Row(box, {.gap = 24});
        made.lowPriceText = PriceField(fields, "From");
        made.highPriceText = PriceField(fields, "To");
        made.rangeSlider = PriceSlider(box);
    });
}

void FilterPriceRangeHandler::OnCreated() {
    rangeSlider->onChanged.Add(this, &FilterPriceRangeHandler::OnSliderValueChanged);
    lowPriceText->onDeselected.Add(this, &FilterPriceRangeHandler::OnLowPriceValueChanged);
    highPriceText->onDeselected.Add(this, &FilterPriceRangeHandler::OnHighPriceValueChanged);
}

void FilterPriceRangeHandler::Initialize(const std::shared_ptr<FilterSet>& filterSet) {
    filterSet_ = filterSet;
    priceRange_ = PriceRangeValue::Current();
    rangeSlider->minValue = static_cast<float>(priceRange_.minValue);
    rangeSlider->maxValue = static_cast<float>(priceRange_.maxValue);
    // The highest price sets the length: with a maximum of 25000, five characters can be typed.
    for (const auto& field : {lowPriceText, highPriceText})
        field->characterLimit = static_cast<int>(ToText(priceRange_.maxValue).size());
    rangeSlider->SetSilently(filterSet->MinPriceRange, filterSet->MaxPriceRange);
    ShowPrices(filterSet->MinPriceRange, filterSet->MaxPriceRange);
}

// With bounds 0 and 5000 the step is 100, so 1234 becomes 1200. A low price of 4980 would become
// 5000, which is refused because it must stay below the maximum, so 4980 is returned as it came;
// likewise a high price of 30 isn't rounded to 0. A span of exactly 1000 still uses steps of 1.
float FilterPriceRangeHandler::GetRoundOfHundred(float price, bool isMinValue, const PriceRangeValue& priceRange) {
    auto low = static_cast<float>(priceRange.minValue), high = static_cast<float>(priceRange.maxValue);
    float step = high - low > 1000 ? 100 : 1;
    float rounded = std::nearbyint(price / step) * step;
    bool fits = isMinValue ? low <= rounded && rounded < high : low < rounded && rounded <= high;
    return fits ? rounded : price;
}

// The slider itself keeps the unrounded prices. That is why the two text handlers round Low() and
// High() again when they restore a field.
void FilterPriceRangeHandler::OnSliderValueChanged(float low, float high) {
    filterSet_->MinPriceRange = GetRoundOfHundred(low, true, priceRange_);
    filterSet_->MaxPriceRange = GetRoundOfHundred(high, false, priceRange_);
    ShowPrices(filterSet_->MinPriceRange, filterSet_->MaxPriceRange);
}

void FilterPriceRangeHandler::OnLowPriceValueChanged(const std::string& text) {
    // Text that doesn't parse counts as 0: it is accepted where the range starts at 0, and
    // otherwise the old price returns.
    float price = Parse<float>(text).value_or(0);
    if (price >= rangeSlider->minValue && price <= rangeSlider->High()) return ChoosePrices(price, rangeSlider->High());
    lowPriceText->SetTextSilently(ToText(GetRoundOfHundred(rangeSlider->Low(), true, priceRange_)));
}

void FilterPriceRangeHandler::OnHighPriceValueChanged(const std::string& text) {
    // Where the range starts at 0 or higher, -1 lies below the low handle, so text that doesn't
    // parse fails the check and the old price returns.
    float price = Parse<float>(text).value_or(-1);
    if (price >= rangeSlider->Low() && price <= rangeSlider->maxValue) return ChoosePrices(rangeSlider->Low(), price);
    highPriceText->SetTextSilently(ToText(GetRoundOfHundred(rangeSlider->High(), false, priceRange_)));
}

/// Also when the handles stand there already: the fields don't.
void FilterPriceRangeHandler::ChoosePrices(float low, float high) {
    // The silent change doesn't raise onChanged, so the handler is called directly. With steps of
    // 100, a typed 1234 puts 1200 into the set and the field while the handle stays at 1234.
    rangeSlider->SetSilently(low, high);
    OnSliderValueChanged(low, high);
}

void FilterPriceRangeHandler::ShowPrices(float low, float high) {
    lowPriceText->SetTextSilently(ToText(low));
    highPriceText->SetTextSilently(ToText(high));
}

}
