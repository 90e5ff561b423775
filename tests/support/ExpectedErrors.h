#pragma once

#include "support/LogWatcher.h"

#include <gtest/gtest.h>

#include <map>
#include <string>

// While it lives, errors that contain one of these texts do not fail the test. Each of the texts has to be logged.
//
//     const ExpectedErrors errors{"There is no sound", "Invalid mod id"};
class ExpectedErrors {
public:
    ExpectedErrors(std::initializer_list<std::string> texts) {
        for (const auto& text : texts) _counts[text] = 0;
    }
    ~ExpectedErrors() {
        for (const auto& [text, count] : _counts) EXPECT_GT(count, 0) << "This was expected and not logged: " << text;
    }

    int Count(const std::string& text) const { return _counts.at(text); }

private:
    bool Claim(std::string_view line) {
        bool isExpected = false;
        for (auto& [text, count] : _counts) {
            if (line.find(text) == line.npos) continue;
            isExpected = true;
            ++count;
        }
        return isExpected;
    }

    std::map<std::string, int> _counts;
    LogWatcher _watcher{[this](Common::LogKind kind, std::string_view line) {
        return kind != Common::LogKind::Warning && Claim(line);
    }};
};
