/*
 * Looks values up by name without building a string for the search.
 */
#include "engine/render/ShaderValues.h"

namespace engine {

const ShaderValues::Value* ShaderValues::Find(std::string_view name) const {
    auto found = values_.find(name);
    return found == values_.end() ? nullptr : &found->second;
}

}
