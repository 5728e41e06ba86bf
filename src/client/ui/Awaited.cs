// Levels, sounds and atlases are being written; whoever lands them deletes this file.

public static class LevelManager { public static SCENE curScene => SCENE.UI; public static Dictionary<string, SceneLoader> loaders = []; }
public static class AudioManager { public static void playUISound(Guid g) => Sounds.once(g); public static void addMusic(Guid g) { } public static void removeMusic(Guid g) { } public static bool isMusicPlaying(Guid g) => false; }
public static class Atlas { public static void loadAndMap(string n) { } }
