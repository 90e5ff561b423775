#include "database/Database.h"
#include "database/records/All.h"
#include "RecordingLog.h"

#include <gtest/gtest.h>

using namespace GameDatabase;

namespace {

TEST(Content, TheWholeBuiltInDatabaseLoadsWithoutAComplaint) {
    RecordingLog log;
    Database database(std::make_unique<BuiltInSource>(PROJECT_FOLDER "/assets/Database"), "");
    std::string error;
    EXPECT_TRUE(database.TryLoad("", error)) << error;
    EXPECT_EQ(log.Lines(), "");
    EXPECT_FALSE(database.All<Ship>().empty());
}

} // namespace
