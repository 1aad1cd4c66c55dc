// Turns touches and the mouse into the events of pointer.h. The engine steps it.
#pragma once

#include "engine/ui/input.h"
#include "engine/ui/pointer.h"

namespace engine {

class Pointers {
public:
    Pointers();
    ~Pointers();
    static Pointers& Current();

    void Step();
    bool IsOverUi(int finger) const;

private:
    struct Pointer {
        PointerEvent event;
        std::vector<Ref<Node>> entered;  // from the topmost node down to the hit one
        bool isOver = false;             // the finger has left
        bool isOverUi = false;
        bool isHalfOfDoubleTap = false;  // whose first tap was the interface's
        uint64_t seenAt = 0;
    };
    void StepMouse(const PrimaryPointer& mouse, float wheel);
    Pointer& Find(int finger);
    void Aim(Pointer& pointer, Vec2 position);
    void Press(Pointer& pointer);
    bool IsHalfOfDoubleTap(const PointerEvent& press) const;
    void Drag(Pointer& pointer);
    void LetGo(Pointer& pointer, bool isClick);
    void Hover(Pointer& pointer, Ref<Node> hit);

    std::vector<std::unique_ptr<Pointer>> pointers;
    PointerEvent lastClick{.pressTime = -1};
};

}  // namespace engine
