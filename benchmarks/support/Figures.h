#pragma once

#include <string>

// Adds a row to the table that `./bench` prints. A ratio's name says what is compared: "Saving / writing plain bytes".
// A benchmark that calls it states its number of iterations, or the library would run it several times.
void AtMost(double limit, const std::string& name, double measured);

// The limit for a cost that must not depend on the length of a list. What lies above 1 allows for noise.
constexpr double SameCost = 1.25;

// The limit for memory that must not grow, as a ratio to an earlier size. It allows for the allocator's pools.
constexpr double SameMemory = 1.02;
