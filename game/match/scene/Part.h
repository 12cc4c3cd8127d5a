#pragma once

#include "engine/object/Ref.h"

namespace match {

/// A part of the scene that may be absent: calls on it then do what its interface does by itself, which is nothing, or
/// to report at once what the caller waits for.
template <class Interface>
class Part : public engine::Ref<Interface> {
public:
    using engine::Ref<Interface>::Ref;
    Part() = default;
    Part(const engine::Ref<Interface>& part) : engine::Ref<Interface>(part) {}

    Interface* operator->() const {
        static Interface absent;
        Interface* part = this->Get();
        return part ? part : &absent;
    }
};

}
