// tests [NAME...]: runs all tests, or those whose full name contains a NAME in any case.
#include <gtest/gtest.h>

#include <cctype>
#include <cstdio>

#include "engine/base/log.h"

namespace {

std::string LowerCase(std::string text) {
    for (char& c : text) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
    return text;
}

// Each test whose name contains one of the words, as the filter that the test library understands.
std::string FilterFor(const std::vector<std::string>& words) {
    std::string filter;
    const testing::UnitTest& all = *testing::UnitTest::GetInstance();
    for (int s = 0; s < all.total_test_suite_count(); ++s) {
        const testing::TestSuite& suite = *all.GetTestSuite(s);
        for (int t = 0; t < suite.total_test_count(); ++t) {
            std::string name = std::string(suite.name()) + "." + suite.GetTestInfo(t)->name();
            for (const std::string& word : words) {
                if (LowerCase(name).find(LowerCase(word)) != std::string::npos) filter += name + ":";
            }
        }
    }
    return filter;
}

// What a test logs is shown only when it fails, and the last line of a run says plainly what was counted.
class Report : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        log.clear();
        engine::SetLogTarget({Keep, this});
    }
    void OnTestEnd(const testing::TestInfo& test) override {
        if (test.result()->Failed()) std::printf("%s", log.c_str());
    }
    void OnTestProgramEnd(const testing::UnitTest& all) override {
        std::printf("%d passed, %d failed", all.successful_test_count(), all.failed_test_count());
        if (all.skipped_test_count()) std::printf(", %d skipped", all.skipped_test_count());
        std::printf("\n");
    }

    static void Keep(void* self, engine::LogLevel, engine::TextView line) {
        static std::mutex lock;
        std::lock_guard hold(lock);
        static_cast<Report*>(self)->log.append("log: ").append(line).append("\n");
    }
    std::string log;
};

}  // namespace

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    std::vector<std::string> words(argv + 1, argv + argc);
    if (!words.empty()) {
        std::string filter = FilterFor(words);
        if (filter.empty()) {
            std::fprintf(stderr, "No test has such a name. All names: tests --gtest_list_tests\n");
            return 1;
        }
        testing::GTEST_FLAG(filter) = filter;
    }
    testing::UnitTest::GetInstance()->listeners().Append(new Report);
    return RUN_ALL_TESTS();
}
