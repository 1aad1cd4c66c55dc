/*
 * Allocates the block that copies of a text share, joins two texts into a new one and counts
 * UTF-16 units from UTF-8 bytes.
 */
#include "engine/base/text.h"

#include <cstdlib>

namespace engine {

Text::Text(TextView text, bool present) {
    // A text that isn't present keeps its null body; a present "" gets one of size 0.
    if (present) text.copy(Allocate(text.size()), text.size());
}

char* Text::Allocate(size_t size) {
    // Bytes and a closing zero follow the Body in one block. An earlier body would not be
    // released, so call this on a fresh Text only.
    body = new (std::malloc(sizeof(Body) + size + 1)) Body{1, static_cast<uint32_t>(size)};
    char* chars = reinterpret_cast<char*>(body + 1);
    chars[size] = 0;
    return chars;
}

void Text::Free(Body* body) { std::free(body); }

int Text::Length() const { return Utf16Length(View()); }

static Text Join(TextView a, TextView b) {
    return Text::Written(a.size() + b.size(), [&](char* chars) { b.copy(chars + a.copy(chars, a.size()), b.size()); });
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
    // For "aé😀" the lead bytes give 1, 1 and 2: 4 units from 7 bytes.
    for (unsigned char c : text) {
        if ((c & 0xC0) != 0x80) ++units;  // one for each character,
        if (c >= 0xF0) ++units;           // and one more for those beyond 16 bits
    }
    return units;
}

}  // namespace engine
