#pragma once

#include <memory>

#include "engine/object/Object.h"

namespace common {

/// Base of plain objects that are made anew at each use.
template <class T>
class GetterBase : public engine::Object {
public:
    static std::shared_ptr<T> Get() { return std::make_shared<T>(); }
};

}
