#pragma once

#include <cstddef>
#include <memory>

#include "engine/object/ObjectSlot.h"

namespace engine {

/// Base of everything that listens, is called back or is referred to. Scene objects and components are made by the
/// scene; other objects with std::make_shared, and the engine holds those while their callback or routine runs.
class Object : public std::enable_shared_from_this<Object> {
public:
    Object();
    Object(const Object& other);
    Object& operator=(const Object&) { return *this; }
    virtual ~Object();

    /// All that live in this process, for tests that look for leaks.
    static size_t LiveCount();

private:
    template <class T>
    friend class Ref;
    friend class World;
    friend class detail::CloneMap;

    /// From now on every reference reads empty, though `ref->` works until the memory is freed.
    void MarkDead();

    detail::ObjectSlot* slot_;
    uint64_t id_;
};

}
