/*
 * Walks the bytes of a text once and writes each as itself or as "%" and two hexadecimal digits;
 * the two public functions choose which characters are kept and the case of the digits.
 */
#include "engine/base/escape.h"

namespace engine {

namespace {

template <class Kept>
std::string PercentEncoded(TextView text, const char* digits, Kept isKept) {
    std::string out;
    out.reserve(text.size() + text.size() / 2);
    for (char c : text) {
        // Where char is signed, a byte above 127 would shift to a negative index into digits.
        auto byte = static_cast<unsigned char>(c);
        if (isKept(c))
            out += c;
        else
            out.append({'%', digits[byte >> 4], digits[byte & 15]});
    }
    return out;
}

}  // namespace

Text EscapeUrl(TextView text) {
    return PercentEncoded(text, "0123456789ABCDEF", [](char c) {
        return (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') ||
               TextView("-_.~").find(c) != TextView::npos;
    });
}

Text EscapeForm(TextView text) {
    std::string out = PercentEncoded(text, "0123456789abcdef", [](char c) {
        return c >= 0x20 && c <= 0x7E && TextView("@&;:<>=?\"'/\\!#%+$,{}|^[]`").find(c) == TextView::npos;
    });
    // A blank passes the filter above while a real "+" becomes "%2b", so each "+" in the result
    // stands for a blank.
    std::replace(out.begin(), out.end(), ' ', '+');
    return out;
}

}  // namespace engine
