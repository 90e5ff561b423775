#include "support/ProjectFolder.h"
#include "support/TemporaryFolder.h"

#include <gmock/gmock.h>

#include <cstdlib>
#include <fstream>
#include <sstream>

namespace {

// Gives what the compiler says against a service with these members, or nothing if it compiles.
std::string Complaints(const std::string& members) {
    const TemporaryFolder folder;
    std::filesystem::create_directories(folder.Path);
    const auto source = folder.Path / "Probe.cpp", output = folder.Path / "output";
    std::ofstream(source) << R"(
        #include "engine/Context.h"
        using namespace Engine;
        struct Clock { int Time; };
        struct Settings : Service { explicit Settings(Context&) {} };
        struct Stranger { explicit Stranger(Context&) {} Stranger() = default; };
        struct Probe : Service {)"
                          << members << R"(};
        void Compose(Context& context) { context.Add<Clock>(); context.Add<Settings>(); context.Add<Probe>(); })";
    std::ostringstream command;
    command << '"' << COMPILER << "\" -std=c++20 -fsyntax-only -I\"" << ProjectFolder() << "/src\" " << source << " 2>"
            << output;
    if (std::system(command.str().c_str()) == 0) return "";
    std::ostringstream text;
    text << "error: " << std::ifstream(output).rdbuf();
    return text.str();
}

TEST(Context, ASoundServiceCompiles) {
    EXPECT_EQ(Complaints("Probe(Context& c) : A(c), B(c) {} const Clock& A; Settings& B;"), "");
}

TEST(Context, AMemberWithoutItsReferenceDoesNotCompile) {
    EXPECT_THAT(Complaints("Probe(Context& c) : A(c) {} Clock A;"), testing::HasSubstr("ambiguous"));
    EXPECT_THAT(Complaints("Probe(Context& c) : A(c) {} Settings A;"),
                testing::HasSubstr("KeepAReferenceToThisService"));
    EXPECT_THAT(Complaints("Probe(Context& c) { c.Add<Stranger>(); }"),
                testing::HasSubstr("would compile without its &"));
}

} // namespace
