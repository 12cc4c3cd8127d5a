#pragma once

#include "engine/event/Event.h"
#include "game/Namespaces.h"

namespace spinner {

/// A value that tells its listeners of every assignment, also of one that changes nothing.
template <class T>
class Reactive {
public:
    explicit Reactive(T first = {}) : _value(std::move(first)) {}

    const T& Value() const { return _value; }
    void Set(T value) {
        _value = std::move(value);
        _action(_value);
    }

    /// All listeners hear the value at once, not only the new one. The method takes a T; it goes with its owner.
    template <class Owner, class Method>
    void Subscribe(const Owner& owner, Method method) {
        _action.Add(owner, method);
        _action(_value);
    }
    template <class Owner, class Method>
    void Unsubscribe(const Owner& owner, Method method) {
        _action.Remove(owner, method);
    }

private:
    T _value;
    Event<T> _action;
};

}
