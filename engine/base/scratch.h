// A list for the length of a call, in code that runs every frame. It begins empty, in the memory that an earlier one
// left behind. For the main thread.
#pragma once

#include <vector>

namespace engine {

template <class T>
class Scratch : public std::vector<T> {
public:
    Scratch() {
        if (Spares().empty()) return;
        this->swap(Spares().back());
        Spares().pop_back();
    }
    Scratch(Scratch&&) noexcept = default;
    ~Scratch() {
        this->clear();
        if (this->capacity() > 0) Spares().emplace_back().swap(*this);
    }

private:
    static std::vector<std::vector<T>>& Spares() {
        static auto* spares = new std::vector<std::vector<T>>;
        return *spares;
    }
};

}  // namespace engine
