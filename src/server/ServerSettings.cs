namespace server;

/// <summary>What a server needs to know before it starts.</summary>
/// <param name="content">The folder of the packed content, which it offers for download.</param>
/// <param name="store">The file of its players; without one they are forgotten when it ends.</param>
/// <param name="port">Where its pages are found, and the game behind it; 0 takes any that are free.</param>
/// <param name="tellsStory">New players come through the story into their first battle; else they begin in the town.</param>
public sealed record ServerSettings(string content, string? store = null, int port = 0, bool tellsStory = false);
