namespace desktop;

/// <summary>The machine lacks something that the program cannot do without.</summary>
sealed class DeviceException(string message) : Exception(message);
