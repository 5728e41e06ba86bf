namespace tests.audio;

public sealed class MusicTest
{
    static readonly Guid town = Sounds.numberOf("event:/town"), shop = Sounds.numberOf("event:/shop"), battle = Sounds.numberOf("event:/battle");

    public MusicTest()
    {
        Setting.device = new();
        AudioManager.init();
        Assert.Null(Sounds.addBank("""
            group music parameter=bgm_volume
            sound event:/town group=music
              sine
            sound event:/shop group=music
              sine
            sound event:/battle group=music
              sine
            """, "test.bank"));
    }

    static void hear(Guid music) => Assert.True(AudioManager.isMusicPlaying(music));

    [Fact]
    public void a_battle_drowns_the_windows_and_the_last_window_the_others()
    {
        AudioManager.setCityMusic(town);
        AudioManager.addMusic(shop);
        AudioManager.addMusic(shop);
        hear(shop);
        AudioManager.setBattleMusic(battle);
        AudioManager.addMusic(town);
        hear(battle);
        AudioManager.setBattleMusic(Guid.Empty);
        hear(town);
        AudioManager.revertMusic();
        hear(shop);
        AudioManager.revertMusic();
        AudioManager.revertMusic();
        hear(Guid.Empty);
    }
}
