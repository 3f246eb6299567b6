#pragma once

// A launch is measured in a process of its own: this program starts itself with this argument.
inline constexpr const char* kLaunchArgument = "--launch";

// Runs the game until its loading screen begins to fade.
int LaunchGame();
