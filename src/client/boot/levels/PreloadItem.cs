/// <summary>A template to prepare before a battle begins.</summary>
/// <param name="type">Its folder.</param>
/// <param name="count">How many copies the pool gets ahead.</param>
/// <param name="isPackage">Open its bundle only, without copies.</param>
public sealed record PreloadItem(string type, string name, int count, bool isPackage);
