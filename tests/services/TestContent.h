#pragma once

#include "services/ContentSource.h"

#include <map>

// A database that brings along what a test puts in.
struct TestContent : Services::ContentSource {
    using Files = std::map<std::string, std::string, std::less<>>;

    std::optional<std::string> GetLocalization(std::string_view name) const override { return Find(Texts, name); }
    std::optional<std::string> GetImage(std::string_view name) const override { return Find(Images, name); }
    std::optional<std::string> GetAudioClip(std::string_view name) const override { return Find(Sounds, name); }
    const Common::Signal<>& ContentChanged() const override { return Changed; }

    static std::optional<std::string> Find(const Files& files, std::string_view name) {
        const auto found = files.find(name);
        return found == files.end() ? std::nullopt : std::optional(found->second);
    }

    Files Texts, Images, Sounds;
    Common::Signal<> Changed;
};
