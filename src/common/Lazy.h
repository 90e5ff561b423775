#pragma once

#include <functional>
#include <optional>

namespace Common {

// A value that is made when it is first needed. If that fails, the next use tries again.
template <class T> class Lazy {
public:
    explicit Lazy(std::function<T()> initializer) : _initializer(std::move(initializer)) {}

    const T& Value() {
        if (!_value) _value = _initializer();
        return *_value;
    }
    operator const T&() { return Value(); }

    bool HasValue() const { return _value.has_value(); }
    void Reset() { _value.reset(); }

private:
    std::function<T()> _initializer;
    std::optional<T> _value;
};

} // namespace Common
