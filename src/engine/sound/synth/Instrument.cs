namespace engine;

/// <summary>Layers whose pitch follows the note that is played.</summary>
sealed class Instrument(List<Layer> layers)
{
    /// <summary>A note by itself, for whoever examines instruments. Tunes mix theirs in memory that they give back.</summary>
    public float[] play(int note, double hold)
    {
        var tone = new float[length(hold)];
        play(tone, note, hold);
        return tone;
    }

    /// <summary>How many samples a note has.</summary>
    public int length(double hold) => (int)(layers.Max(l => l.end(hold)) * Sample.rate) + 1;

    /// <summary>Adds a note to a buffer of its length.</summary>
    public void play(Span<float> into, int note, double hold)
    {
        for (int i = 0; i < layers.Count; i++) layers[i].render(into, Pitch.frequency(note), hold, note * 31 + i);
    }
}
