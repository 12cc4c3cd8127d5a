#pragma once

/// Prints how long the app takes to start and to hear a push, against a back end in this process, and what it needs.
void MeasureStartUp();
/// The other half of that, in a process of its own: a phone that starts with these files, against that back end.
void MeasureLaunch(const char* home, const char* backendFolder, const char* began);
