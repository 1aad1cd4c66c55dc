// What routines and tasks can wait for: `co_await Seconds(0.5f);`. Frame clocks and real time never mix, so the name
// says which one counts.
#pragma once

#include <cstdint>
#include <utility>

namespace engine {

// Asked once a frame, from the frame after the wait began.
class Wait {
public:
    virtual bool IsOver() const = 0;

protected:
    ~Wait() = default;
};

// Goes on in the next frame.
class NextFrame final : public Wait {
public:
    bool IsOver() const override { return true; }
};

// Game time: stands still while the game is paused.
class Seconds final : public Wait {
public:
    explicit Seconds(float seconds);
    bool IsOver() const override;

private:
    double end;
};

// Real time: runs on whatever the time scale is, and in the background.
class RealSeconds final : public Wait {
public:
    explicit RealSeconds(double seconds);
    bool IsOver() const override;

private:
    double end;
};
inline RealSeconds Milliseconds(int ms) { return RealSeconds(ms / 1000.0); }

// A condition: `co_await Until([&] { return door->IsOpen(); });`
template <class Condition>
class Until final : public Wait {
public:
    explicit Until(Condition condition) : condition(std::move(condition)) {}
    bool IsOver() const override { return condition(); }

private:
    Condition condition;
};

// The end of this very frame, after drawing. Routines only.
struct EndOfFrame {};

}  // namespace engine
