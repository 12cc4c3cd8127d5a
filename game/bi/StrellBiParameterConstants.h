/*
 * Defines the numbered fields of an event, the maps keyed by them and the names of the library's
 * own parameters. Each enum value is its position, and FieldName makes the sent name from it, so
 * the order of the enums is part of what the server receives.
 */
#pragma once

#include <cstdint>
#include <string>

#include "engine/data/OrderedMap.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace bi {

// The parameters of an event. The analytics library knows them by their positions: Str3 is "str_field3".
enum StrField {
    // Values count up from 0 without gaps. A field inserted in the middle would rename all that
    // follow it.
    Str0,
    Str1,
    Str2,
    Str3,
    Str4,
    Str5,
    Str6,
    Str7,
    Str8,
    Str9,
    Str10,
    Str11,
    Str12,
    Str13,
    Str14,
    Str15,
    Str16,
    Str17,
    Str18,
    Str19,
    Str20,
    Str21,
    Str22,
    Str23,
    Str24,
    // Texts that travel under the names of numbers.
    Int3AsText,
    // Becomes "int_field4" but lies among the texts, so it can't clash with Int4 in the map of
    // whole numbers.
    Int4AsText,
    // From here on the order must match Float3 to Float8, as FieldName works by the distance from
    // this value. It also takes anything after it for a float, so other kinds of field belong
    // above.
    Float3AsText,
    Float4AsText,
    Float5AsText,
    Float6AsText,
    Float7AsText,
    Float8AsText
};
enum IntField {
    Int0,
    Int1,
    Int2,
    Int3,
    Int4,
    Int5,
    Int6,
    Int7,
    Int8,
    Int9,
    Int10,
    Int11,
    Int12,
    Int13,
    Int14,
    Int15,
    Int16,
    Int17,
    Int18,
    Int19
};
enum FloatField {
    Float0,
    Float1,
    Float2,
    Float3,
    Float4,
    Float5,
    Float6,
    Float7,
    Float8,
    Float9,
    Float10,
    Float11,
    Float12,
    Float13,
    Float14,
    Float15
};

// The field's type picks the prefix: position 3 is "str_field3", "int_field3" or "float_field3".
std::string FieldName(StrField field);
std::string FieldName(IntField field);
std::string FieldName(FloatField field);

/// Absent texts are not sent.
using StrParams = OrderedMap<StrField, Text>;
using IntParams = OrderedMap<IntField, int32_t>;
using FloatParams = OrderedMap<FloatField, float>;

/// The library's own parameters.
class StrellBiParameterConstants {
public:
    static constexpr const char* StrellBiParameterRegistrationDetails = "registrationDetails";
    static constexpr const char* StrellBiParameterOrderID = "orderId";
    static constexpr const char* StrellBiParameterProductID = "productId";
    static constexpr const char* StrellBiParameterCurrency = "currency";
    static constexpr const char* StrellBiParameterRenewalPeriod = "renewalPeriod";
    static constexpr const char* StrellBiParameterTrialDays = "trialDays";
    // The text says "discountedAmount", not price.
    static constexpr const char* StrellBiParameterDiscountedPrice = "discountedAmount";
    static constexpr const char* StrellBiParameterScreenName = "screenName";
    static constexpr const char* StrellBiParameterTrialSubscription = "trialSubscription";
    static constexpr const char* StrellBiParameterFBC = "fbc";
    static constexpr const char* StrellBiParameterFBP = "fbp";
    static constexpr const char* StrellBiAction = "action";
};

}
