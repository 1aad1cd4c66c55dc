// Something to call later, kept by value: a routine of nobody in particular. Listeners that must be taken off again go
// into Callbacks instead (engine/scene/callbacks.h).
#pragma once

#include <atomic>
#include <type_traits>
#include <utility>

namespace engine {

template <class Signature>
class Function;

// Calling a function that is none does nothing and answers a default value. Copies share what a lambda captured.
template <class Result, class... Args>
class Function<Result(Args...)> {
public:
    Function() = default;
    Function(std::nullptr_t) {}
    template <class Code>
        requires(!std::is_same_v<std::decay_t<Code>, Function> && std::is_invocable_r_v<Result, Code&, Args...>)
    Function(Code code) : body(new Holder<Code>(std::move(code))) {}
    Function(const Function& other) : body(other.body) {
        if (body) ++body->owners;
    }
    Function(Function&& other) noexcept : body(std::exchange(other.body, nullptr)) {}
    Function& operator=(Function other) noexcept {
        std::swap(body, other.body);
        return *this;
    }
    ~Function() {
        if (body && --body->owners == 0) body->free(body);
    }

    explicit operator bool() const { return body; }
    Result operator()(Args... args) const {
        if (!body) return Result();
        Function keep(*this);  // the code may replace or drop the function that is running
        return keep.body->call(keep.body, std::forward<Args>(args)...);
    }

private:
    struct Body {
        std::atomic<int> owners;  // copies may live in several threads
        Result (*call)(Body*, Args&&...);
        void (*free)(Body*);
    };
    template <class Code>
    struct Holder : Body {
        explicit Holder(Code code)
            : Body{1,
                   [](Body* self, Args&&... args) -> Result {
                       return static_cast<Holder*>(self)->code(std::forward<Args>(args)...);
                   },
                   [](Body* self) { delete static_cast<Holder*>(self); }},
              code(std::move(code)) {}
        Code code;
    };
    Body* body = nullptr;
};

}  // namespace engine
