namespace engine;

/// <summary>Layers whose pitch follows the note that is played.</summary>
sealed class Instrument(List<Layer> layers)
{
    public float[] play(int note, double hold)
    {
        var tone = new float[(int)(layers.Max(l => l.end(hold)) * Sample.rate) + 1];
        for (int i = 0; i < layers.Count; i++) layers[i].render(tone, Pitch.frequency(note), hold, note * 31 + i);
        return tone;
    }
}
