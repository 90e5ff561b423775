#pragma once

#include "engine/Service.h"

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

namespace Engine {

// Lets the player choose a file in the desktop's own dialog, one at a time. The game goes on meanwhile; the answer
// comes with a later frame and is empty when the player has changed his mind.
class FileDialog : public Service {
public:
    using Receiver = std::function<void(const std::filesystem::path& chosen)>;

    explicit FileDialog(Context&) {}
    ~FileDialog() override { Close(); }

    // Both say whether a dialog has opened. Without one there is no answer.
    bool PickFile(Receiver receiver);
    bool PickPlace(const std::string& proposedName, Receiver receiver); // where to write a file
    void Close();                                                       // No answer comes any more.
    bool IsMissing() const { return _isMissing; } // The last attempt found no program that shows a dialog.

    void Tick(float elapsedTime) override;

private:
    bool Open(const std::vector<std::vector<std::string>>& programs, Receiver receiver);
    bool TryStart(std::vector<std::string> command);

    int _process = 0; // of the open dialog
    int _output = -1; // where it writes the path
    bool _isMissing = false;
    std::string _answer;
    Receiver _receiver;
};

} // namespace Engine
