// All layouts that are at work. The engine steps them.
#pragma once

#include "engine/scene/callbacks.h"
#include "engine/ui/layout.h"

namespace engine {

class Layouts {
public:
    Layouts();
    ~Layouts();
    static Layouts& Current();

    void Add(LayoutPart* part);
    void Remove(LayoutPart* part);
    void OrderChanged() { sorted = false; }

    // For a developer's tools: told of every node that a layout or a fit has arranged anew.
    Callbacks<Ref<Node>> arranged;

    void Step();
    void LayOut(const Node* root);

private:
    void Sort();
    bool Pass(const std::vector<LayoutPart*>& parts);
    void Settle(const std::vector<LayoutPart*>& parts);
    std::vector<LayoutPart*> parts;  // those above before those below
    bool sorted = true;
    uint64_t settledAt = 0;
};

}  // namespace engine
