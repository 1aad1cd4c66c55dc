// Text as the game keeps it: UTF-8 that never changes once made, so that a copy costs no more than a pointer.
#pragma once

#include <atomic>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// What operations take: any text, for the length of the call.
using TextView = std::string_view;

// A text that was never set is none: it reads as "" everywhere, and only IsNone tells it from an empty one.
class Text {
public:
    Text() = default;
    Text(const char* text) : Text(text ? TextView(text) : TextView(), text != nullptr) {}
    Text(TextView text) : Text(text, true) {}
    Text(const std::string& text) : Text(TextView(text), true) {}
    Text(const Text& other) : body(other.body) {
        if (body) body->owners.fetch_add(1, std::memory_order_relaxed);
    }
    Text(Text&& other) noexcept : body(other.body) { other.body = nullptr; }
    Text& operator=(Text other) noexcept {
        Body* mine = body;
        body = other.body;
        other.body = mine;
        return *this;
    }
    ~Text() {
        if (body && body->owners.fetch_sub(1, std::memory_order_acq_rel) == 1) Free(body);
    }

    // A text of so many bytes, which `write` puts in place.
    template <class Write>
    static Text Written(size_t size, Write write) {
        Text text;
        write(text.Allocate(size));
        return text;
    }

    bool IsNone() const { return !body; }
    bool IsEmpty() const { return !body || body->size == 0; }
    size_t Bytes() const { return body ? body->size : 0; }
    // Length in UTF-16 units, which is what limits and cuts count.
    int Length() const;

    const char* Chars() const { return body ? reinterpret_cast<const char*>(body + 1) : ""; }
    TextView View() const { return {Chars(), Bytes()}; }
    operator TextView() const { return View(); }
    std::string ToString() const { return std::string(View()); }

    friend bool operator==(const Text& a, const Text& b) { return a.body == b.body || a.View() == b.View(); }
    friend bool operator==(const Text& a, TextView b) { return a.View() == b; }
    friend bool operator==(const Text& a, const char* b) { return a.View() == b; }
    friend bool operator==(const Text& a, const std::string& b) { return a.View() == b; }
    friend std::strong_ordering operator<=>(const Text& a, const Text& b) { return a.View() <=> b.View(); }

private:
    struct Body {
        std::atomic<uint32_t> owners;
        uint32_t size;
    };
    Text(TextView text, bool present);
    char* Allocate(size_t size);
    static void Free(Body* body);
    Body* body = nullptr;
};

Text operator+(const Text& a, TextView b);
Text operator+(TextView a, const Text& b);
Text operator+(const Text& a, const Text& b);
Text operator+(const Text& a, const char* b);
Text operator+(const char* a, const Text& b);
Text operator+(const Text& a, const std::string& b);
Text operator+(const std::string& a, const Text& b);

int Utf16Length(TextView text);

}  // namespace engine

template <>
struct std::hash<engine::Text> {
    size_t operator()(const engine::Text& text) const { return std::hash<std::string_view>()(text.View()); }
};
