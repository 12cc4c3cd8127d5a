/*
 * Turns a field into the name it is sent under: a prefix and its position.
 */
#include "game/bi/StrellBiParameterConstants.h"

#include <fmt/format.h>

namespace bi {

std::string FieldName(StrField field) {
    if (field == Int3AsText) return FieldName(Int3);
    if (field == Int4AsText) return FieldName(Int4);
    // Float6AsText is 30 and Float3AsText 27, so this gives Float3 + 3, "float_field6".
    if (field >= Float3AsText) return FieldName(FloatField(Float3 + (field - Float3AsText)));
    return fmt::format("str_field{}", static_cast<int>(field));
}

std::string FieldName(IntField field) { return fmt::format("int_field{}", static_cast<int>(field)); }
std::string FieldName(FloatField field) { return fmt::format("float_field{}", static_cast<int>(field)); }

}
