#include "screens/settings/FileChoice.h"

#include <utility>

namespace Screens {
namespace {

constexpr auto Cover = "FileChoiceWindow";

} // namespace

void FileChoice::PickFile(Engine::FileDialog::Receiver receiver) {
    Begin();
    const auto chosen = [this, receiver = std::move(receiver)](const std::filesystem::path& file) {
        End();
        if (!file.empty()) receiver(file);
    };
    if (!_dialog.PickFile(chosen)) End();
}

void FileChoice::Begin() {
    _windows.OpenWindow(Cover);
}

void FileChoice::End() {
    _windows.FindWindow(Cover)->Close(Gui::WindowExitCode::Ok);
    if (_dialog.IsMissing()) _windows.ShowMessageBox("$NoFileDialog");
}

} // namespace Screens
