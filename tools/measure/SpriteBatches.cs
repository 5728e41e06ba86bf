/*
 * Draws the scene of SpritesMeasure with MonoGame, so that both engines are timed by the same
 * method. time passes RunOneFrame as the timed part and the reading of one pixel as the untimed
 * wait. The first RunOneFrame also leads to LoadContent, but SpritesMeasure.time overwrites its
 * first 300 times with those of the second 300.
 */
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Color = Microsoft.Xna.Framework.Color;
using Vector2 = Microsoft.Xna.Framework.Vector2;

namespace measure;

/// <summary>The same sprites by MonoGame.</summary>
sealed class SpriteBatches : Game
{
    readonly GraphicsDeviceManager device;
    readonly Texture2D[] pictures = new Texture2D[SpritesMeasure.pictures];
    readonly byte[] pixel = new byte[4];
    SpriteBatch batch = null!;
    int frame;

    SpriteBatches()
    {
        // Waiting for the screen, or for the next fixed step below, would otherwise count as
        // drawing time.
        device = new(this) { PreferredBackBufferWidth = SpritesMeasure.width, PreferredBackBufferHeight = SpritesMeasure.height, SynchronizeWithVerticalRetrace = false };
        IsFixedTimeStep = false;
    }

    public static double time()
    {
        using var game = new SpriteBatches();
        // Asking for a pixel waits until everything is drawn.
        return SpritesMeasure.time(_ => game.RunOneFrame(), () => game.GraphicsDevice.GetBackBufferData(new Rectangle(0, 0, 1, 1), game.pixel, 0, 4));
    }

    protected override void LoadContent()
    {
        batch = new(GraphicsDevice);
        for (int i = 0; i < pictures.Length; i++)
        {
            var color = SpritesMeasure.color(i);
            pictures[i] = new(GraphicsDevice, SpritesMeasure.size, SpritesMeasure.size);
            pictures[i].SetData(Enumerable.Repeat(new Color(color.Red, color.Green, color.Blue), SpritesMeasure.size * SpritesMeasure.size).ToArray());
        }
    }

    protected override void Draw(GameTime time)
    {
        GraphicsDevice.Clear(Color.Black);
        // Begin without arguments keeps the order of the calls, so the texture changes from sprite
        // to sprite as i % 20 goes round.
        batch.Begin();
        for (int i = 0; i < SpritesMeasure.sprites; i++)
        {
            var place = SpritesMeasure.place(i, frame);
            batch.Draw(pictures[i % pictures.Length], new Vector2(place.X, place.Y), Color.White);
        }
        batch.End();
        frame++;
    }
}
