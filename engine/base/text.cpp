#include "engine/base/text.h"

#include <cstdlib>
#include <cstring>

namespace engine {

Text::Text(TextView text, bool present) {
    if (!present) return;
    body = static_cast<Body*>(std::malloc(sizeof(Body) + text.size() + 1));
    new (body) Body{1, static_cast<uint32_t>(text.size())};
    char* chars = reinterpret_cast<char*>(body + 1);
    if (!text.empty()) std::memcpy(chars, text.data(), text.size());
    chars[text.size()] = 0;
}

void Text::Free(Body* body) { std::free(body); }

int Text::Length() const { return Utf16Length(View()); }

static Text Join(TextView a, TextView b) {
    std::string joined;
    joined.reserve(a.size() + b.size());
    joined.append(a).append(b);
    return joined;
}

Text operator+(const Text& a, TextView b) { return Join(a, b); }
Text operator+(TextView a, const Text& b) { return Join(a, b); }
Text operator+(const Text& a, const Text& b) { return Join(a, b); }
Text operator+(const Text& a, const char* b) { return Join(a, b); }
Text operator+(const char* a, const Text& b) { return Join(a, b); }
Text operator+(const Text& a, const std::string& b) { return Join(a, b); }
Text operator+(const std::string& a, const Text& b) { return Join(a, b); }

int Utf16Length(TextView text) {
    int units = 0;
    for (unsigned char c : text) {
        if ((c & 0xC0) != 0x80) ++units;  // one for each character,
        if (c >= 0xF0) ++units;           // and one more for those beyond 16 bits
    }
    return units;
}

}  // namespace engine
