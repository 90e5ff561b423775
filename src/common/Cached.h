#pragma once

#include <functional>
#include <optional>
#include <utility>

namespace Common {

// Remembers a function's result for the arguments that it was last asked for.
template <class Args, class T> class Cached {
public:
    explicit Cached(std::function<T(const Args&)> initializer) : _initializer(std::move(initializer)) {}

    const T& GetValue(const Args& args) {
        if (!_last || !(_last->first == args)) _last.emplace(args, _initializer(args));
        return _last->second;
    }
    void Reset() { _last.reset(); }

private:
    std::function<T(const Args&)> _initializer;
    std::optional<std::pair<Args, T>> _last;
};

} // namespace Common
