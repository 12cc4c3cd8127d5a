/*
 * Builds a pill that holds an icon and an amount, and fills it on demand. Make puts the view on
 * the pill itself, the parent of the label's object, so `holder` is the rectangle that is laid out
 * again. Initialize sets size, text and colour, then asks for the picture through an event and
 * lays the pill out last; SetAmount changes the text alone.
 */
#include "game/ui/currency/CurrencyIconWithValue.h"

#include "engine/ui/Layout.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/currency/CurrencyIcons.h"

namespace ui {

Ref<CurrencyIconWithValue> CurrencyIconWithValue::Make(SceneObject& parent) {
    Ref<Label> amount = Pill(parent, "", Tone::Text());
    SceneObject& pill = *amount->Owner().Parent();
    return pill.Add<CurrencyIconWithValue>([&](CurrencyIconWithValue& view) {
        view.holder = pill.Get<Rect>();
        view.amount = amount;
        view.icon = Icon(pill, "coin", 36);
        // The label was made before the icon, so the icon must move in front of it.
        view.icon->Owner().SetAsFirstSibling();
    });
}

void CurrencyIconWithValue::Initialize(gameContent::RewardType rewardType, const std::string& currencyType,
                                       Decimal value, bool insufficient, Vec2 size) {
    // {0, 0} is below the bound and keeps both sizes; {48, 30} gives an icon of 48 by 48 and a
    // font of 30.
    if (glm::dot(size, size) >= 1e-10f) SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
    SetAmount(value);
    SetColor(amount, insufficient ? Color{1, 0, 0} : Color{0, 0, 0});
    (*CurrencyIcons::LoadCurrencyIcon)(rewardType, currencyType, Text::None(), icon);
    ForceRebuild(Ref<Component>(holder));
}

void CurrencyIconWithValue::SetSize(int iconSize, int fontSize) {
    if (icon) FixSize(icon, Vec2(iconSize))->GetRect().sizeDelta = Vec2(iconSize);
    if (amount) amount->fontSize = static_cast<float>(fontSize);
    ForceRebuild(Ref<Component>(holder));
}

void CurrencyIconWithValue::SetAmount(Decimal value) { SetText(amount, value.ToString()); }

}
