/*
 * Feeds command lines to ReadOptions and looks at both of its results: the Options it fills in and
 * the text it returns, which is none when the words are in order. One test reads a good line into
 * its fields, and the other goes through lines that have to be refused with a helpful message.
 */
#include "game/launch/options.h"

#include <gtest/gtest.h>

using launch::Options;
using launch::ReadOptions;

TEST(Options, ReadsWhatWasAskedFor) {
    Options options;
    EXPECT_TRUE(
        ReadOptions({"gallery", "bars", "--headless", "--size", "2000x900", "--seconds", "2.5", "--shots", "out"},
                    options)
            .IsNone());
    EXPECT_TRUE(options.gallery && options.headless);
    EXPECT_EQ(options.page, "bars");
    // The size is split at the x, so 2000x900 gives a width of 2000 and a height of 900.
    EXPECT_EQ(options.width, 2000);
    EXPECT_EQ(options.height, 900);
    EXPECT_EQ(options.seconds, 2.5f);
    EXPECT_EQ(options.shots, "out");
}

TEST(Options, SaysWhatIsWrong) {
    struct Case {
        std::vector<engine::TextView> words;
        // A part of the message is enough, which leaves its wording free to change around it.
        const char* says;
    };
    // The cases cover unknown words, values that are missing or out of range, options that lack
    // the one they go with, and options that exclude each other. A number has to fill its whole
    // word, so 1334x750px is refused, as are a width of 0 and seconds given as nan. An option's
    // name is not taken as the value of the one before it: --shots followed by --headless still
    // lacks its folder.
    for (const Case& c : std::vector<Case>{{{"--fullscreen"}, "--fullscreen"},
                                           {{"--headless", "gallery"}, "comes first"},
                                           {{"--size", "1334"}, "1334x750"},
                                           {{"--size", "0x750"}, "1334x750"},
                                           {{"--size", "1334x750px"}, "1334x750"},
                                           {{"--seconds"}, "takes a number"},
                                           {{"--level", "1-1"}, "id of a level"},
                                           {{"--level", "1011", "--seed", "-1"}, "whole number"},
                                           {{"--seed", "7"}, "goes with --level"},
                                           {{"--robot"}, "goes with --level"},
                                           {{"--puzzle", "0"}, "number of a level"},
                                           {{"--puzzle", "3", "--level", "1011"}, "Choose one"},
                                           {{"--campaign", "3"}, "goes with --robot"},
                                           {{"--robot", "--campaign", "3", "--level", "1011"}, "Choose one"},
                                           {{"--robot", "--level", "1011", "--kills"}, "go with --campaign"},
                                           {{"--days", "3"}, "goes with --robot"},
                                           {{"--robot", "--campaign", "3", "--thrifty"}, "goes with --days"},
                                           {{"--level", "1011", "--skill", "1"}, "goes with --robot"},
                                           {{"--level", "1011", "--robot", "--skill", "2"}, "from 0 to 1"},
                                           {{"--fps", "30"}, "goes with --headless"},
                                           {{"--headless", "--fps", "0"}, "from 20 to 240"},
                                           {{"--tour", "Shop"}, "goes with --headless"},
                                           {{"--window", "--headless"}, "name of a window"},
                                           {{"--language", "ja"}, "code of a language"},
                                           {{"--window", "Shop", "--level", "1011"}, "Choose one"},
                                           {{"stub"}, "path of a template"},
                                           {{"--seconds", "-1"}, "takes a number"},
                                           {{"--seconds", "nan"}, "takes a number"},
                                           {{"--shots", "--headless"}, "folder"}}) {
        // Each case gets fresh options. Otherwise a --level or --robot left by an earlier case
        // could satisfy a later one that is meant to lack it.
        Options options;
        engine::Text problem = ReadOptions(c.words, options);
        EXPECT_NE(problem.View().find(c.says), engine::TextView::npos) << problem.Chars();
    }
}
