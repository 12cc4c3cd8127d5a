#pragma once

#include <cstdint>
#include <functional>

#include "engine/math/Color.h"
#include "engine/math/Math.h"

namespace engine::detail {

/// What a tween does with its progress.
class Motion {
public:
    virtual ~Motion() = default;
    /// Once, before the first `Apply`: reads where it starts.
    virtual void Begin() {}
    /// 0 to 1, eased; beyond that with eases that overshoot.
    virtual void Apply(double progress) = 0;
    /// Back to the start for another pass.
    virtual void Rewind() { Apply(0); }
    /// The tween is over: steps inside it end too.
    virtual void End(bool silently) { (void)silently; }

    /// Only whole numbers.
    bool snap = false;
};

/// Runs a value from where it is, or from a given one, to another; the ends are met exactly.
template <class T>
class ValueMotion : public Motion {
public:
    /// Without `get` it starts at `from`.
    ValueMotion(std::function<T()> get, std::function<void(T)> set, T from, T to)
        : get_(std::move(get)), set_(std::move(set)), from_(from), to_(to) {}

    void Begin() override;
    void Apply(double progress) override;

private:
    std::function<T()> get_;
    std::function<void(T)> set_;
    T from_;
    T to_;
};

extern template class ValueMotion<float>;
extern template class ValueMotion<double>;
extern template class ValueMotion<int>;
extern template class ValueMotion<int64_t>;
extern template class ValueMotion<Vec2>;
extern template class ValueMotion<Vec3>;
extern template class ValueMotion<Color>;

/// For movements that are more than one value between two others. `begin` reads the start and answers the rest.
class FreeMotion : public Motion {
public:
    using Run = std::function<void(float)>;
    explicit FreeMotion(std::function<Run()> begin) : begin_(std::move(begin)) {}

    void Begin() override { run_ = begin_(); }
    void Apply(double progress) override { run_(static_cast<float>(progress)); }

private:
    std::function<Run()> begin_;
    Run run_;
};

/// Lets time pass.
class NoMotion : public Motion {
public:
    void Apply(double) override {}
};

}
