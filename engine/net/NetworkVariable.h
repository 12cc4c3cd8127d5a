#pragma once

#include <concepts>
#include <functional>
#include <string>

#include "engine/event/Event.h"
#include "engine/net/BitReader.h"
#include "engine/net/BitWriter.h"
#include "engine/net/Transport.h"

namespace engine {

class NetworkObject;

/// What all variables of a network object have in common.
class NetworkVariableBase {
public:
    /// Says who may write, besides the server.
    using MayWrite = std::function<bool(PeerId writer)>;

    NetworkVariableBase(const NetworkVariableBase&) = delete;
    NetworkVariableBase& operator=(const NetworkVariableBase&) = delete;

protected:
    NetworkVariableBase(NetworkObject& owner, MayWrite mayWrite);
    virtual ~NetworkVariableBase() = default;

    /// Whether this peer may write now; logs a refusal.
    bool Writable() const;
    void TellOthers() const;

private:
    friend class NetworkObject;
    friend class NetworkPeer;
    virtual void Write(BitWriter& out) const = 0;
    /// False, without effect, when the value can't be read. The listeners hear of a change unless it is the first
    /// value.
    virtual bool Read(BitReader& in, bool first) = 0;

    NetworkObject& owner_;
    MayWrite mayWrite_;
    uint32_t index_;
};

/// A value that is the same wherever its network object can be seen.
///
///     NetworkVariable<uint64_t> player1{*this};                                  // written by the server alone
///     NetworkVariable<std::string> name1{*this, "", [this](PeerId writer) { return writer == player1; }};
///
/// Until the object is spawned anybody may write; clients start with what it holds then.
template <class T>
    requires(std::same_as<T, uint64_t> || std::same_as<T, int32_t> || std::same_as<T, std::string>)
class NetworkVariable final : public NetworkVariableBase {
public:
    explicit NetworkVariable(NetworkObject& owner, T initial = {}, MayWrite mayWrite = {})
        : NetworkVariableBase(owner, std::move(mayWrite)), value_(std::move(initial)) {}

    const T& Value() const { return value_; }
    operator const T&() const { return value_; }

    void operator=(T value) {
        if (value == value_ || !Writable()) return;
        T old = std::exchange(value_, value);
        TellOthers();
        OnChanged(old, value);
    }

    /// The old value and the new one.
    Event<const T&, const T&> OnChanged;

private:
    void Write(BitWriter& out) const override { out.Write(value_); }
    bool Read(BitReader& in, bool first) override {
        T value = in.Read<T>();
        if (in.Failed()) return false;
        T old = std::exchange(value_, value);
        if (old != value && !first) OnChanged(old, value);
        return true;
    }

    T value_;
};

}
