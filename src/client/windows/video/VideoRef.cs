/// <summary>
/// The root of a film. Films are painted like everything else: their pictures move by the state "play" of the root's animator,
/// and the end of that state is the end of the film.
/// </summary>
[Templated]
public sealed class VideoRef : Component
{
    const string film = "play";

    /// <summary>What is heard with it; an empty number for nothing.</summary>
    public Guid sound;

    Animator movie => node.get<Animator>()!;

    public bool hasEnded => movie.state != film || movie.phase >= 1;

    /// <summary>Shows the first picture and waits.</summary>
    public void prepare()
    {
        movie.speed = 0;
        movie.play(film);
    }

    /// <summary>It stands still where it is.</summary>
    public bool waits
    {
        get => movie.speed == 0;
        set => movie.speed = value ? 0 : 1;
    }

    /// <summary>From the beginning.</summary>
    public void play()
    {
        movie.speed = 1;
        movie.play(film);
    }
}
