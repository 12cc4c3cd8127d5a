/*
 * Turns the texts of a widget entry into enum values by comparing them with the name and number of
 * each allowed member.
 */
#include "game/launchpad/home/widgets/WidgetDto.h"

namespace launchpad {

namespace {

template <class E>
E OneOf(std::initializer_list<E> members, const std::string& text) {
    // If Ads has the value 1, "Ads" and "1" both give Ads, while "ads" and "01" match nothing.
    for (E member : members)
        if (text == EnumName(member) || text == std::to_string(static_cast<int>(member))) return member;
    return E::None;
}

}

WidgetType WidgetDto::WidgetType() const {
    using enum launchpad::WidgetType;
    return OneOf({Ads, Events, Monetization}, type);
}

WidgetPlacement WidgetDto::WidgetPlacement() const {
    using enum launchpad::WidgetPlacement;
    return OneOf({Left, Right}, placement);
}

}
