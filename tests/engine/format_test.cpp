/*
 * Checks the way from values to text and back: ToText writes one value by a format, Format puts
 * such texts into the places of a pattern, and the Parse functions read them again. A pattern that
 * cannot be filled throws Error, whereas text that is no number gives an empty optional. Numbers
 * too large for an integer are clamped by the rounding functions but refused by the parsing ones.
 */
#include "engine/base/format.h"

#include <gtest/gtest.h>

#include <limits>

#include "engine/base/error.h"
#include "engine/base/numbers.h"

using namespace engine;

TEST(Format, NumbersByFormat) {
    struct {
        FormatArg value;
        TextView format, text;
    } cases[] = {
        {5, "D2", "05"},
        {-1, "d2", "-01"},
        {123, "D2", "123"},
        {1234567, "N0", "1,234,567"},
        {-999, "N0", "-999"},
        {1234.5, "N1", "1,234.5"},
        {999999.995, "N2", "1,000,000.00"},
        {std::numeric_limits<int64_t>::min(), "N0", "-9,223,372,036,854,775,808"},
        {std::numeric_limits<uint64_t>::max(), "", "18446744073709551615"},
        {0.5f, "F0", "1"},  // halves go away from zero,
        {2.5f, "F0", "3"},
        {-2.5f, "F0", "-3"},
        {1.005f, "F2", "1.01"},  // by the shortest text, though the stored value lies a little below
        {0.04f, "F1", "0.0"},
        {-0.04f, "F1", "0.0"},
        {99.96f, "F1", "100.0"},
        {1e20, "F0", "100000000000000000000"},
        {1234.5f, "C2", "$1,234.50"},
        {-3, "C2", "-$3.00"},
        {255, "x", "ff"},
        {-1, "x", "ffffffff"},
        {10, "X4", "000A"},
        {2.5f, "0", "3"},
        {7, "#0", "7"},
        {0, "#0.0", "0.0"},
        {-0.2f, "#0.00", "-0.20"},
        {4.999f, "#0.00", "5.00"},
        {12.5f, "##.##", "12.5"},
        {0.25f, "##.##", ".25"},
        {12, "##.##", "12"},
        {4.99f, "", "4.99"},
        {12.0f, "", "12"},
        {0.1, "", "0.1"},
        {0.1f + 0.2f, "", "0.3"},
        {0.0001f, "", "0.0001"},
        {16777216.0f, "", "16777216"},
        {1.5e30, "", "1.5E+30"},
        {-1e-7f, "", "-1E-7"},
        {-0.0f, "", "0"},
        {NAN, "N0", "NaN"},
        {true, "", "True"},
        {"text", "D2", "text"},
    };
    // Rounding may add a digit, as 999999.995 by N2 carries up to 1,000,000.00. The sign goes when
    // F1 rounds -0.04 to zero. A negative int in hexadecimal shows its 32 bits, so -1 is ffffffff.
    for (auto& c : cases) EXPECT_EQ(ToText(c.value, c.format), c.text) << c.format;
}

TEST(Format, FillsThePlacesOfAPattern) {
    enum class Cooker { Grill = 7 };
    EXPECT_EQ(Format("{1}/{0} {0}", 1, "a"), "a/1 1");
    // A positive width pads at the left, a negative one at the right, and a text longer than its
    // width stays whole.
    EXPECT_EQ(Format("[{0,4}|{0,-4}|{1,2}]", 12, "long"), "[  12|12  |long]");
    // The format comes before the padding: 41.5 becomes 42 and then gets five spaces. The emoji
    // counts as two places, so a width of 3 leaves one space.
    EXPECT_EQ(Format("[{0,7:F0}][{1,3}]", 41.5f, "🍔"), "[     42][ 🍔]");
    EXPECT_EQ(Format("{{{0}}}", 3), "{3}");
    EXPECT_EQ(Format("{0}:{1:D2}:{2:D2}", 25, 1, 9), "25:01:09");
    EXPECT_EQ(Format("{0} {1}{2}", Cooker::Grill, Text(), std::string("!")), "7 !");
    EXPECT_EQ(Format(""), "");
}

TEST(Format, RefusesWhatItCannotFill) {
    // Only argument 0 is given, so {1} points past the end. Widths and digit counts of a billion
    // are refused as well.
    for (const char* pattern : {"{1}", "{0", "}", "{}", "{x}", "{-1}", "{0:D2", "{0:Q}", "{0:F2.5}", "{0,1000000000}",
                                "{0:F1000000000}", "{\"json\": 1}"})
        EXPECT_THROW(Format(pattern, 1), Error) << pattern;
    EXPECT_THROW(Format("{0:D2}", 1.5f), Error);
}

TEST(Numbers, RoundAndTruncate) {
    struct {
        double value;
        int rounded, truncated;
    } cases[] = {{2.5, 2, 2},
                 {3.5, 4, 3},
                 {-0.5, 0, 0},
                 {-2.9, -3, -2},
                 {NAN, 0, 0},
                 {0.49999999, 0, 0},
                 {1e10, INT32_MAX, INT32_MAX},
                 {-INFINITY, INT32_MIN, INT32_MIN}};
    // Halves go to the even neighbour here, 2.5 to 2 and 3.5 to 4, unlike F0 in a format, which
    // makes 2.5 a 3. NaN gives 0, and values beyond the range of int stop at its ends.
    for (auto& c : cases) {
        EXPECT_EQ(RoundToInt(c.value), c.rounded) << c.value;
        EXPECT_EQ(ToInt(c.value), c.truncated) << c.value;
    }
    // 0.0125 is 12.5 thousandths, a half, so the even 12 wins; 7.0375 is 703.75 hundredths and
    // goes to 704.
    EXPECT_EQ(Round(0.0125, 3), 0.012);
    EXPECT_EQ(Round(7.0375, 2), 7.04);
    EXPECT_EQ(ToLong(1e19), INT64_MAX);
}

TEST(Numbers, WholeNumbersFromText) {
    std::optional<int> none;
    struct {
        const char* text;
        // Tolerant parsing also takes a minus at the end, commas between digits and a fraction of
        // zeros. A real fraction as in 1.5, or a sign at both ends, fails either way.
        std::optional<int> strict, tolerant;
    } cases[] = {
        {"12", 12, 12},
        {" -7\t", -7, -7},
        {"+7", 7, 7},
        {"7-", none, -7},
        {"1,234", none, 1234},
        {"1.00", none, 1},
        {"1.5", none, none},
        {"", none, none},
        {"-", none, none},
        {"+-7", none, none},
        {"abc", none, none},
        {"12a", none, none},
        {"2147483647", INT32_MAX, INT32_MAX},
        {"2147483648", none, none},
        {"-2147483648", INT32_MIN, INT32_MIN},
        {"1 2", none, none},
        {"0x10", none, none},
        {"-7-", none, none},
        {".", none, none},
    };
    for (auto& c : cases) {
        EXPECT_EQ(ParseInt(c.text), c.strict) << c.text;
        EXPECT_EQ(ParseInt(c.text, Parsing::Tolerant), c.tolerant) << c.text;
    }
    EXPECT_EQ(ParseLong("-9223372036854775808"), INT64_MIN);
    EXPECT_EQ(ParseULong("18446744073709551615"), UINT64_MAX);
    EXPECT_EQ(ParseULong("-1"), std::nullopt);
    EXPECT_EQ(ParseHex("fF"), 255u);
    EXPECT_EQ(ParseHex("-1"), std::nullopt);
    EXPECT_EQ(ParseHex(""), std::nullopt);
}

TEST(Numbers, RealNumbersFromText) {
    std::optional<float> none;
    struct {
        const char* text;
        // Tolerant parsing drops the commas before it reads, so 1,5e-1 is 15e-1, that is 1.5. A
        // number too large for float is none, while one too small becomes 0.
        std::optional<float> strict, tolerant;
    } cases[] = {
        {"1.5", 1.5f, 1.5f},        {" -.5 ", -0.5f, -0.5f}, {"1e3", 1000, 1000},   {"+2", 2, 2},
        {"1,000.5", none, 1000.5f}, {"1,5e-1", none, 1.5f},  {"3.5-", none, -3.5f}, {"inf", none, none},
        {"nan", none, none},        {"1e99", none, none},    {"-1e-99", 0, 0},      {"1.2.3", none, none},
        {"", none, none},           {"4.99", 4.99f, 4.99f},
    };
    for (auto& c : cases) {
        EXPECT_EQ(ParseFloat(c.text), c.strict) << c.text;
        EXPECT_EQ(ParseFloat(c.text, Parsing::Tolerant), c.tolerant) << c.text;
    }
    EXPECT_EQ(ParseDouble("0.1"), 0.1);
}

TEST(Numbers, ShortestTextReadsBack) {
    for (float value : {0.1f, 1 / 3.0f, 3.4028235e38f, 1.17549435e-38f, 123456.79f, -7e-5f, 16777217.0f})
        EXPECT_EQ(ParseFloat(ToText(value)), value);
}

TEST(Numbers, TruthFromText) {
    EXPECT_EQ(ParseBool(" True "), true);
    EXPECT_EQ(ParseBool("FALSE"), false);
    EXPECT_EQ(ParseBool("1"), std::nullopt);
}
