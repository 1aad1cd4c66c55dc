#include "game/launch/options.h"

#include <charconv>

namespace launch {

using engine::Text;
using engine::TextView;

const char* const Usage =
    "Usage: ./play [gallery [PAGE]] [options]\n"
    "       ./play stub PATH       print a bare template with the children that the views of this path bind\n"
    "    gallery        show the kit and its widgets in place of the game\n"
    "    PAGE           only the pages whose names contain this\n"
    "    --headless     run without a window, as fast as it goes; one second of the game, unless --seconds says more\n"
    "    --size WxH     size of the picture in pixels, as in 1334x750\n"
    "    --seconds N    end after N seconds\n"
    "    --shots DIR    write screenshots into a folder: of the gallery one a page, each after --seconds\n";

static bool ReadNumber(TextView word, auto low, auto high, auto& value) {
    auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), value);
    return error == std::errc() && end == word.data() + word.size() && value >= low && value <= high;
}

static bool ReadSize(TextView word, int& width, int& height) {
    size_t cross = word.find('x');
    return cross != TextView::npos && ReadNumber(word.substr(0, cross), 16, 8192, width) &&
           ReadNumber(word.substr(cross + 1), 16, 8192, height);
}

Text ReadOptions(const std::vector<TextView>& words, Options& options) {
    for (size_t i = 0; i < words.size(); ++i) {
        TextView word = words[i];
        if (i == 0 && word == "gallery") {
            options.gallery = true;
        } else if (i == 1 && options.gallery && !word.starts_with("-")) {
            options.page = word;
        } else if (i == 0 && word == "stub") {
            if (words.size() != 2) return "stub takes the path of a template, as in stub shop/shop_window";
            options.stub = words[++i];
        } else if (word == "--headless") {
            options.headless = true;
        } else if (word == "--help" || word == "-h") {
            options.help = true;
        } else if (word == "--size" || word == "--seconds" || word == "--shots") {
            bool last = i + 1 == words.size();
            TextView value = last ? TextView() : words[++i];
            if (word == "--size" && !ReadSize(value, options.width, options.height)) {
                return "--size takes width and height in pixels (16 to 8192), as in --size 1334x750";
            }
            if (word == "--seconds" && !ReadNumber(value, 0.0f, 1e6f, options.seconds.emplace())) {
                return "--seconds takes a number, as in --seconds 2.5";
            }
            if (word == "--shots") {
                if (value.empty() || value.starts_with("--")) return "--shots takes the folder to write to";
                options.shots = value;
            }
        } else if (word.starts_with("-")) {
            return "There is no option " + Text(word);
        } else {
            return "\"" + Text(word) +
                   "\" says nothing here: gallery comes first, its page next, and options have dashes";
        }
    }
    return {};
}

}  // namespace launch
